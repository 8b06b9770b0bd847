import './login.ts'
import './scope.ts'
import './uploads.ts'

export { examples } from './examples.ts'
