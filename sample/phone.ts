import { chatApi, userApi } from '../src/api/index.ts'
import { Refusal, serveOpenly } from './serve.ts'

serveOpenly(userApi.getForce, () => ({ edition_number: '3.4.8' }))

/** Success would turn the whole app grey. */
serveOpenly(chatApi.appDiscoloration, () => {
  throw new Refusal('今天不变灰')
})
