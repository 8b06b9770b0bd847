/** What every part of the app asks for. */
import { chatApi, userApi } from '../../src/api/index.ts'
import { Refusal, serve, serveOpenly } from '../serve.ts'
import { perWorld } from '../worlds.ts'

// The phone itself

serveOpenly(userApi.getForce, () => ({ edition_number: '3.4.8' }))
serveOpenly(userApi.getEmployeeAppEditionByNew, () => ({ edition_number: '3.4.8' }))

/** Success would turn the whole app grey. */
serveOpenly(chatApi.appDiscoloration, () => {
  throw new Refusal('今天不变灰')
})

// Privacy

const lookUpsIn = perWorld(() => [] as object[])
serve(userApi.getviewPhone, (lookUp, caller) => {
  if (!lookUp.view_reason) throw new Refusal('请输入原因')
  return { id: lookUpsIn(caller).push(lookUp) }
})

const agreementText = `
<h2>隐私政策</h2>
<p>本政策说明我们在您使用本应用时如何收集、使用和保护您的个人信息。</p>
<h3>一、我们收集的信息</h3>
<ul>
<li><b>账号信息：</b>姓名、手机号和所在公司，用于登录和识别身份。</li>
<li><b>位置信息：</b>仅在考勤打卡、巡更和拍照水印时使用。</li>
<li><b>相机和相册：</b>用于上传工单、巡查和申请所需的照片。</li>
</ul>
<h3>二、信息的使用</h3>
<p>您的信息只用于为您和您所在的公司提供服务。未经您同意，我们不会向第三方提供，法律另有规定的除外。</p>
<h3>三、信息的保护</h3>
<p>数据在传输中加密，并保存在境内的服务器上。您可以随时在“我的”中查看和更正个人信息，或者申请注销账号。</p>
<h3>四、联系我们</h3>
<p>对本政策有任何疑问，请联系所在公司的管理人员。</p>`

serveOpenly(userApi.portalAgreement, () => ({ agreeMent: { agreementText } }))
