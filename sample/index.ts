import './login.ts'
import './repair.ts'
import './snapshots.ts'
import './uploads.ts'

export { examples } from './examples.ts'
