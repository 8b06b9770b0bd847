/** What differs from one installation to another. The build reads the values from .env. */
const env = import.meta.env

const apiBase = env.VITE_API_BASE || env.VITE_PRODUCTION_API_BASE

export const hosts = { dev: apiBase, prod: apiBase }
/** The grey display always asks here, whatever other back end the build uses. */
export const productionApiBase = env.VITE_PRODUCTION_API_BASE
export const adminBaseUrl = env.VITE_ADMIN_API_BASE
/** Root of the site whose pages the app shares and opens, as a whole address. No slash at its end. */
export const h5BaseUrl = env.VITE_H5_URL.replace(/^(?=\/)/, typeof location === 'undefined' ? '' : location.origin)
export const envName = env.VITE_ENV_NAME || '正式环境'
export const isProd = true
export const isTest = false
/** Host of the websocket when the app uses the production back end. */
export const socketHost = env.VITE_SOCKET_HOST
export const socketScheme = env.VITE_SOCKET_SCHEME
export const webBaseUrl = env.VITE_WEB_URL
export const mapUrl = env.VITE_MAP_URL
export const mapKey = env.VITE_MAP_KEY
/** Takes the code of a WeChat login and answers with the profile. Empty where there is no such service. */
export const wechatProfileUrl = env.VITE_WECHAT_PROFILE_URL
/** Tells the back end that a login comes from WeChat. */
export const wechatLoginMark = env.VITE_WECHAT_LOGIN_MARK
export const ownerAppPackage = env.VITE_OWNER_APP_PACKAGE
export const platformAppPackage = env.VITE_PLATFORM_APP_PACKAGE
/** A shop for the trade, and this app's own page in a store, each with the picture that leads there. */
export const shop = { url: env.VITE_SHOP_URL, banner: env.VITE_SHOP_BANNER }
export const appStore = { url: env.VITE_STORE_URL, banner: env.VITE_APP_BANNER }

/** Where the money that people draw out is paid */
export const cashOutBaseUrl = env.VITE_CASH_OUT_API_BASE
/** The sites of the companies that have one: their names and addresses */
export const companySites: [orgName: string, address: string][] = JSON.parse(env.VITE_COMPANY_SITES || '[]')
/** The name of the company that the day-duty roster calls 总公司 */
export const headCompany = env.VITE_HEAD_COMPANY
/** Where the app can be had by hand, as people read it */
export const platformSiteAddress = env.VITE_PLATFORM_SITE
export const appShareThumbnailUrl = env.VITE_SHARE_PICTURE
/** The small picture of every bill that is shared */
export const billShareImage = env.VITE_BILL_SHARE_PICTURE
export const supportGroupNumber = env.VITE_SUPPORT_GROUP
/** Where the companies file their lawsuits, as people read it */
export const filingAddress = env.VITE_FILING_ADDRESS
