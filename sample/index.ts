import './documents.ts'
import './login.ts'
import './phone.ts'
import './uploads.ts'

export { examples } from './examples.ts'
