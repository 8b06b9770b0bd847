import './platform/older-phones'
// Called from scripts; the styles of components in templates come by themselves.
import 'vant/es/toast/style'
import './styles/theme.css'
import './styles/pieces.css'
import './styles/app.css'
import { createApp } from 'vue'
import { connect, RequestError } from './api/endpoint'
import App from './App.vue'
import { tellFailure } from './common/feedback'
import { client } from './common/app/http'
import { reloadLostPictures } from './common/app/lost-pictures'
import { restartToasts } from './common/app/toasts'
import { resumeSession, signedInUser } from './common/session'
import { listenToPhone } from './platform/phone'
import { pressBack } from './screens/back-button'
import { listenToTaps } from './screens/taps'
import './screens/sheets'
import { startStack } from './screens/stack'
import { loadStorage } from './platform/storage'
import { PhoneError } from './platform/system'
// Comes along with the start, which most often leads there.
import './areas/shell/pages/index/index.vue'

const app = createApp(App)
connect(client)
reloadLostPictures()
restartToasts()

// A screen that has nothing to add to a refusal, of the back end or of the phone, may leave it uncaught.
addEventListener('unhandledrejection', (event) => {
  if (event.reason instanceof PhoneError) tellFailure(event.reason)
  else if (!(event.reason instanceof RequestError)) return
  event.preventDefault()
})
app.config.errorHandler = (error) => void Promise.reject(error)

async function start() {
  await loadStorage()
  await startStack(resumeSession() ? 'pages/index/index' : 'pages/login/login', () => !!signedInUser.value)
  app.mount('#app')
  listenToTaps()
  await listenToPhone(pressBack)
}

void start()
