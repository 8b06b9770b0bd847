import { readFileSync } from 'node:fs'
import { join, relative } from 'node:path'
import vue from 'eslint-plugin-vue'
import { defineConfig } from 'eslint/config'
import typescript from 'typescript-eslint'

/** The folders of src: each may import from itself and from those after it. */
const layers = ['areas', 'components', 'composables', 'common', 'api', 'screens', 'platform']

function problemOf(file, source) {
  const [folder, area] = relative('src', file).split('/')
  if (source.startsWith('@capacitor/') && folder !== 'platform') return 'Only src/platform imports Capacitor.'
  const target = source.startsWith('@/') ? join('src', source.slice(2)) : source.startsWith('.') && join(file, '..', source)
  if (!target) return
  const [other, part] = relative('src', target).split('/')
  // The page table lists the screens of all areas.
  const isTable = folder === 'screens' && area === 'table'
  if (layers.includes(other) && layers.indexOf(other) < layers.indexOf(folder) && !isTable)
    return `src/${folder} never imports src/${other}.`
  if (folder !== 'areas') return
  if (other === 'areas' && part !== area) return 'Areas open each other by path and share through src/components.'
  if (other === 'common' && part === 'app') return 'No screen needs src/common/app: src/api leads to the back end.'
}

/** The linter's cache outlives no change of the rule. */
const meta = { name: 'app', version: readFileSync(import.meta.filename, 'utf8') }

const borders = {
  create: (context) => ({
    'ImportDeclaration, ImportExpression, ExportNamedDeclaration[source], ExportAllDeclaration'({ source }) {
      const message = problemOf(context.filename, String(source.value))
      if (message) context.report({ node: source, message })
    },
  }),
}

/** Other ways than v-html to show a text as HTML */
const html = { selector: '[name=/^(inner|allow)-?html$|^insertAdjacentHTML$/i]', message: 'Only RichText shows HTML.' }

export default defineConfig(
  { ignores: ['dist', 'android', 'ios', 'playwright-report', 'test-results'] },
  typescript.configs.recommended,
  vue.configs['flat/essential'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: typescript.parser } },
    // A screen's name is its path.
    rules: { 'vue/multi-word-component-names': 'off' },
  },
  {
    files: ['src/**'],
    ignores: ['src/components/records/RichText.vue'],
    rules: { 'vue/no-v-html': 'error', 'no-restricted-syntax': ['error', html], 'vue/no-restricted-syntax': ['error', html] },
  },
  { files: ['src/**'], plugins: { app: { meta, rules: { borders } } }, rules: { 'app/borders': 'error' } },
)
