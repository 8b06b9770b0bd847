import './home.ts'
import './login.ts'
import './notices.ts'
import './repair.ts'
import './scope.ts'
import './snapshots.ts'
import './uploads.ts'

export { examples } from './examples.ts'
