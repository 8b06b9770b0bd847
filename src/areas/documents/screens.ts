import type { Judgment, LibraryDocument } from '../../api/fileApi.ts'
import type { Id } from '../../api/types.ts'
import type { SealApplication } from '../../api/userApi.ts'
import { screen } from '../../screens/table/screen.ts'

export const documents = {
  'pages/regulations/index': screen('规章制度'),
  'pages/regulations/detailsRegulations': screen<{ item: { id: Id } }>('规章制度详情'),
  'pages/regulations/newlyRegu': screen('新建规章制度'),
  'pages/data/dataindex': screen('资料管理'),
  'pages/data/contractindex': screen<{ text: string }>('合同管理'),
  'pages/data/labourindex': screen<{ name: string; text: string }>('劳动合同'),
  'pages/data/detaillabour': screen<{ item: LibraryDocument }>('详情'),
  'pages/data/judgment': screen('判决书'),
  'pages/data/judgmentDetail': screen<{ item: Judgment }>('判决书详情'),
  'pages/data/increasenewly': screen('增加资料'),
  'pages/using/usingIndex': screen<{ type?: 1 }>('用章记录'),
  'pages/using/waitStamped': screen('待盖章'),
  'pages/using/usingDetaild': screen<{ item: SealApplication }>('用章记录详情'),
  'pages/using/waitStampedDetail': screen<{ item: SealApplication & { source?: 'Approval' } }>('盖章管理'),
  'pages/using/increaseUsing': screen<{ filePath?: string }>('申请用章'),
  'pages/using/approvalUsing': screen('用章我的审批'),
  'pages/using/subordinates': screen('用章全部下级审批'),
  'pages/using/Approved': screen('用章我已审批'),
  'pages/using/approvalDetail': screen<{ item: SealApplication }>('审批详情'),
}
