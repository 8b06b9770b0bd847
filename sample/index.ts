import './home.ts'
import './login.ts'
import './notices.ts'
import './phone.ts'
import './scope.ts'
import './uploads.ts'

export { examples } from './examples.ts'
