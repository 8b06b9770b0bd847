import { CapacitorWechat } from '@capgo/capacitor-wechat'
import { onPhone, PhoneError } from './system'

const { VITE_WECHAT_APP_ID: appId, VITE_WECHAT_UNIVERSAL_LINK: universalLink } = import.meta.env

/** Whether this phone has WeChat. Browsers never do. */
export async function hasWechat(): Promise<boolean> {
  // Without both of them the SDK would crash an iPhone.
  if (!onPhone || !appId || !universalLink) return false
  // Until then, Android finds no WeChat on any phone.
  await CapacitorWechat.initialize({ appId, universalLink })
  return (await CapacitorWechat.isInstalled()).installed
}

/** Lets the user agree in WeChat. Only the back end can turn the code that comes of it into an open id. */
export async function askWechatForCode(): Promise<string> {
  await needWechat()
  const asked = crypto.getRandomValues(new Uint32Array(4)).join('-')
  const { code, state } = await CapacitorWechat.auth({ scope: 'snsapi_userinfo', state: asked })
  // Another app could hand over a code that belongs to somebody else.
  if (state !== asked) throw new PhoneError('微信授权失败')
  return code
}

export interface SharedPage {
  title: string
  summary: string
  address: string
  /** Address of a small picture */
  picture: string
}

/** Ends without a word where the user thinks better of it in WeChat. */
export async function shareToWechat(to: 'chat' | 'moments', { title, summary, address, picture }: SharedPage) {
  await needWechat()
  const scene = to === 'chat' ? 0 : 1
  const page = { title, description: summary, link: address, thumbUrl: picture }
  await CapacitorWechat.share({ scene, type: 'link', ...page }).catch(() => {})
}

async function needWechat() {
  if (!(await hasWechat())) throw new PhoneError('这里没有微信')
}
