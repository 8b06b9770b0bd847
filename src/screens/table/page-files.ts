import type { Component } from 'vue'
import { byPath } from './page-paths'

/** The screens of the page table, each in the room of its area, at its path. */
export const pageFiles: Record<string, () => Promise<Component>> = {
  ...byPath(import.meta.glob<Component>('../../areas/*/pages/**/*.vue', { import: 'default' })),
  'components/modal': () => import('../../components/dialogs/modal.vue').then((module) => module.default),
}
