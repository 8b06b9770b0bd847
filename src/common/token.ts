import * as userApi from '../api/userApi'
import { csrfToken } from './session'

/** Fetches the CSRF token that the next submission needs. Forms do so when they open. */
export async function getPostTokenFn() {
  csrfToken.value = await userApi.getPostToken({})
}
