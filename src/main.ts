// The styles of what is called from scripts; those of components in templates come by themselves.
import 'vant/es/dialog/style'
import 'vant/es/image-preview/style'
import 'vant/es/toast/style'
import './styles/theme.css'
import './styles/pieces.css'
import './styles/app.css'
import { createApp } from 'vue'
import { connect } from './api/endpoint'
import App from './App.vue'
import { client, RequestError } from './common/http'
import { uuid } from './common/session'
import { listenToPhone } from './platform/phone'
import { startStack } from './platform/stack'
import { loadStorage } from './platform/storage'

const app = createApp(App)
connect(client)

// A screen that has nothing to add to a refused call may leave it uncaught.
addEventListener('unhandledrejection', (event) => event.reason instanceof RequestError && event.preventDefault())
app.config.errorHandler = (error) => void Promise.reject(error)

async function start() {
  await loadStorage()
  await startStack(uuid.value ? 'pages/index/index' : 'pages/login/login')
  app.mount('#app')
  listenToPhone()
}

void start()
