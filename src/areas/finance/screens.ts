import type { RefundRecord, VoidRequest } from '../../api/applyApi.ts'
import type { Vehicle } from '../../api/carManagement.ts'
import type { OverdueHolder } from '../../api/cashDumpApi.ts'
import type { Deposit } from '../../api/depositApi.ts'
import type { Id } from '../../api/types.ts'
import type { ParkingSpace } from '../../api/vehicleApi.ts'
import { screen } from '../../screens/table/screen.ts'
import type { CashEntry } from './handed-over.ts'

export const finance = {
  'pages/mine/finance/financeIndex': screen<{ tabType?: 1 | 2 }>('退款审批'),
  'pages/mine/finance/financeDetail': screen<{ item: RefundRecord }>('财务退费详情'),
  'pages/mine/finance/pendingRefundIndex': screen('待退款列表'),
  'pages/mine/finance/pendingRefundDetail': screen<{ item: RefundRecord }>('待退款详情'),
  'pages/mine/cancellation/cancellationIndex': screen<{ tabType?: 1 | 2 }>('财务作废审批'),
  'pages/mine/cancellation/cancellationDetail': screen<{ item: VoidRequest }>('财务作废详情'),
  'pages/mine/cashDump': screen('现金转存'),
  'pages/cashDump/cashDumpRecord': screen<{ viewType?: 1 | 2 }>('现金转存管理'),
  'pages/cashDump/timeOutCashDump': screen<{ val: OverdueHolder }>('超时转存详情'),
  'pages/cashDump/cashDetail': screen<CashEntry>('现金转存记录详情'),
  'pages/invoice/notInvoice': screen('发票管理'),
  'pages/invoice/details': screen<{ id: Id }>('详情'),
  'pages/invoice/confirmAdd': screen<{ id: Id }>('确认开票'),
  'pages/invoice/complete': screen<{ id: Id }>('发票详情'),
  'pages/invoice/changeInvoice': screen<{ id: Id; type: 2 | 3 }>('开发票'),
  'pages/invoice/setup': screen('开票设置'),
  'pages/invoiceManage/index': screen('发票管理'),
  'pages/mine/redeposit/indexredeposit': screen('转存现金'),
  'pages/vehicle/listVehicle': screen('车辆信息查询'),
  'pages/vehicle/vehicleindex': screen('增加车辆车位'),
  'pages/vehicle/detailvehicle': screen<{ searchData: Vehicle }>('车辆详情'),
  'pages/parkinglot/parkinglotindex': screen('车位管理'),
  'pages/parkinglot/detailparking': screen<{ item: ParkingSpace }>('详情'),
  'pages/deposit/depositindex': screen('押金管理'),
  'pages/deposit/detaildeposit': screen<{ item: Deposit }>('已收押金详情'),
  'pages/deposit/increasedeposit': screen('财务记账'),
  'pages/deposit/confirmed': screen<{ item: Deposit }>('待确认押金详情'),
  'pages/deposit/refunddetail': screen<{ item: Deposit }>('退款详情'),
  'pages/deposit/expenditure': screen('财务管理'),
  'pages/deposit/othercharges': screen('其他收费'),
}
