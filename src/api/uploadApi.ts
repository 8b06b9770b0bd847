import { post, record } from './endpoint.ts'
import type { Id } from './types.ts'

// Files go up as data URLs and are answered with their address.
export const uploadImage = record<{ imageBase64: string }, string>('/weixin/applet/base64_to_image_url', 60_000)
export const uploadVideo = record<{ file: string; mask: true }, string>('/rest/v1/draloSysAppUpgradeService/uploadVideo', 60_000)
export const uploadpdf = post('/rest/v1/draloSysModelServiceImpl/uploadFile', 60_000)

/** Without user_open_id no WeChat account is bound, and without id there is nothing to unbind. */
export interface WxBinding {
  id?: Id | null
  user_open_id?: string | null
  nickName?: string | null
  avatarUrl?: string | null
}

export interface WxBindingChange {
  user_id: Id
  state: number
  /** 1 binds, 2 unbinds. */
  bingding: 1 | 2
  open_id?: string
  nickName?: string
  avatarUrl?: string
}

/** May answer nothing where no account is bound. */
export const getUserInfo = post<{ user_id: Id; state: number }, WxBinding>('/rest/v1/wxScanCodeLogin/getDraloWxOpenid')
export const wxunbundling = post<WxBindingChange>('/rest/v1/wxScanCodeLogin/wxUnbundling')
