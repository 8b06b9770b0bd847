/// <reference types="unplugin-icons/types/vue" />

interface ImportMetaEnv {
  readonly VITE_API_BASE: string
  readonly VITE_PRODUCTION_API_BASE: string
  readonly VITE_ADMIN_API_BASE: string
  readonly VITE_H5_URL: string
  readonly VITE_ENV_NAME: string
  readonly VITE_SOCKET_HOST: string
  readonly VITE_SOCKET_SCHEME: 'wss:' | 'ws:'
  readonly VITE_WEB_URL: string
  readonly VITE_MAP_URL: string
  readonly VITE_MAP_KEY: string
  readonly VITE_WECHAT_APP_ID: string
  readonly VITE_WECHAT_UNIVERSAL_LINK: string
  readonly VITE_WECHAT_PROFILE_URL: string
  readonly VITE_WECHAT_LOGIN_MARK: string
  readonly VITE_SHOP_BANNER: string
  readonly VITE_APP_BANNER: string
  readonly VITE_SHOP_URL: string
  readonly VITE_STORE_URL: string
  readonly VITE_OWNER_APP_PACKAGE: string
  readonly VITE_PLATFORM_APP_PACKAGE: string
  readonly VITE_CASH_OUT_API_BASE: string
  readonly VITE_HEAD_COMPANY: string
  readonly VITE_COMPANY_SITES: string
  readonly VITE_PLATFORM_SITE: string
  readonly VITE_SHARE_PICTURE: string
  readonly VITE_BILL_SHARE_PICTURE: string
  readonly VITE_SUPPORT_GROUP: string
  readonly VITE_FILING_ADDRESS: string
}
