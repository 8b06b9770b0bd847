import { lacksNetwork } from '../api/endpoint'
import * as userApi from '../api/userApi'
import { csrfToken } from './session'

let latest = Promise.resolve()

/** Fetches the CSRF token that the next submission needs. Forms do so when they open. */
export const getPostTokenFn = () => (latest = fetchToken())

async function fetchToken() {
  csrfToken.value = await userApi.getPostToken({})
}

/** The token that a form has asked for, if any has: where the network has lost it, it is fetched now. */
export const tokenAskedFor = () => latest.catch((error) => (lacksNetwork(error) ? getPostTokenFn() : undefined))
