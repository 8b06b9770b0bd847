import type { ManualEntry } from '../../api/userApi.ts'
import type { Wallet } from '../../api/withdrawalsApi.ts'
import type { Id } from '../../api/types.ts'
import { screen } from '../../screens/table/screen.ts'
import type { Draft, Partner, Receipt, Writer } from './handed-over.ts'

export const personal = {
  'pages/mine/wxBinding': screen('微信绑定'),
  'pages/mine/inviteOrg': screen('邀请物业'),
  'pages/mine/withdrAwal': screen<{ val?: Wallet }>('提现'),
  'pages/mine/withdrAwal2': screen<{ val: Draft }>('提现'),
  'pages/mine/withdrAwal3': screen<{ val: Receipt }>('提现结果'),
  'pages/mine/bangDingsCard': screen('绑定银行卡'),
  'pages/mine/replacePhone': screen('更换手机号'),
  'pages/mine/qzLogin': screen<{ userId: Id; uuid: string }>('强制登录'),
  'pages/mine/cancellation': screen('注销账号'),
  'pages/mine/cancellationphone': screen('注销账号'),
  'pages/mine/cancellationstrip': screen('注销账号'),
  'pages/mine/attendance': screen('考勤'),
  'pages/mine/work': screen('工作管理'),
  'pages/mine/noData': screen('暂未开放'),
  'pages/mine/chat2': screen<{ val: Partner; logerInfo: Writer }>({ title: '', bare: true }),
  'pages/mine/goods': screen('我的物品'),
  'pages/mine/mailList': screen('通讯录'),
  'pages/mine/setup': screen('考勤管理'),
  'pages/mine/agreement': screen('用户协议'),
  'pages/mine/about': screen('关于Tavelin平台'),
  'pages/mine/updatePhone/updatePhone': screen('更改手机号'),
  'pages/mine/updatePwd/updatePwd': screen('修改密码'),
  'pages/mine/setuptow': screen('设置'),
  'pages/mine/share': screen('分享好友'),
  'pages/mine/modifypassword': screen('修改密码'),
  'pages/mine/download': screen('App下载'),
  'pages/mine/manual': screen('用户手册'),
  'pages/mine/waitThing': screen('待办事项'),
  'pages/mine/manualDelist': screen<{ item: ManualEntry }>('用户手册'),
  'pages/mine/manualRese': screen('申请帮助'),
  'pages/mine/reportLot': screen<{ by_user_id: Id }>('举报'),
  'pages/mine/mailLists': screen<{ orgId?: Id; userId?: Id }>(''),
  'pages/mine/billing': screen('开票信息'),
  'pages/mine/briefIntroduction': screen('修改个人简介'),
  'pages/mine/bankCard/bankCard': screen('银行账户'),
}
