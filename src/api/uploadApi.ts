import { post, record } from './endpoint.ts'
import type { Id } from './types.ts'

// Files go up as data URLs and are answered with their address.
export const uploadImage = record<{ imageBase64: string }, string>('/weixin/applet/base64_to_image_url', 60_000)
export const uploadVideo = record<{ file: string; mask: true }, string>('/rest/v1/draloSysAppUpgradeService/uploadVideo', 60_000)
export const uploadpdf = post('/rest/v1/draloSysModelServiceImpl/uploadFile', 60_000)

export interface WxBinding {
  /** Missing where no WeChat account is bound. */
  user_open_id?: string
  nickName?: string
  avatarUrl?: string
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

export const getUserInfo = record<{ user_id: Id; state: number }, WxBinding>('/rest/v1/wxScanCodeLogin/getDraloWxOpenid')
export const wxunbundling = post<WxBindingChange>('/rest/v1/wxScanCodeLogin/wxUnbundling')
