import { isGranted, openAppSettings, refusalTexts, type Permission } from '../platform/permissions'
import { topScreen } from '../screens/stack'
import { ask } from './feedback'

const explanations: Record<Permission, [title: string, text: string]> = {
  'android.permission.ACCESS_FINE_LOCATION': [
    '定位权限说明',
    '便于您使用该功能根据您的位置发布小区各种动态事项,以便物业和业主及时掌握消息进行协调处理，请您确认授权，否则无法使用该功能',
  ],
  'android.permission.READ_EXTERNAL_STORAGE': [
    '相册权限说明',
    '便于您使用该功能上传您的照片/图片/视频及用户实名认证信息、发布房源时上传图片，请您确认授权，否则无法使用该功能',
  ],
  'android.permission.CAMERA': [
    '相册/拍摄权限说明',
    '我们需要获取访问您设备相册的权限，以便您能够选择并上传您的照片/图片/视频及用于更换头像、意见反馈、保存相册、发布商品/分享等场景中读取和写入相册和文件内容到我们的应用中。',
  ],
  'android.permission.CALL_PHONE': [
    '拨打电话权限说明',
    '便于您使用该功能拨打房东、经纪人、管家、客服电话，请您确认授权，否则无法使用该功能',
  ],
}

/** Explains what the app needs a permission for, before the system asks. Answers whether to go on. */
export async function showAuthTipModal(permission: Permission): Promise<boolean> {
  const screen = topScreen.value
  if (await isGranted(permission)) return true
  const [title, text] = explanations[permission]
  return ask(text, { title }, screen)
}

/** Leads a user who has refused a permission to where they can give it after all. */
export async function showManualAuth(permission: Permission) {
  if (await ask(refusalTexts[permission], { confirmButtonText: '去设置' })) await openAppSettings()
}
