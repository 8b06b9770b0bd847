/** The manual of the app, and what people would like to read in it. */
import { readFileSync } from 'node:fs'
import { userApi } from '../../src/api/index.ts'
import type { ManualEntry, ManualStep } from '../../src/api/userApi.ts'
import { on } from '../dates.ts'
import { openWith } from '../examples.ts'
import type { Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { pageOf, Refusal, serve } from '../serve.ts'
import { keep } from '../uploads.ts'
import { perWorld } from '../worlds.ts'

const steps = (...texts: string[]): ManualStep[] => texts.map((manual_illustrate) => ({ manual_illustrate }))

/**
 * The views follow from the length of the title: 如何代业主报修 has 7 characters, which makes 40 + 49 =
 * 89. All entries share one begin_time, so only their order in the list tells which is the newest.
 */
const entry = (type: 1 | 2 | 3, area: string, name: string, remarks: string, detailList: ManualStep[]): ManualEntry => ({
  manual_name: name,
  manual_type: type,
  manual_typename: area,
  manual_remarks: remarks,
  begin_time: on(-30, '09:00'),
  views: 40 + name.length * 7,
  detailList,
})

/**
 * The order matters: the first entry is the one marked as new and the one the example page shows,
 * and the areas are listed as they first appear. The video is read while the module loads, so
 * without lecture.webm beside it the import fails.
 */
const entries: ManualEntry[] = [
  {
    ...entry(1, '报修管理', '如何代业主报修', '业主打来电话时，由客服代为提交报修单。', [
      { manual_illustrate: '在首页点击“代报修”。', manual_image1: photoOf('headset'), manual_image2: photoOf('house-line') },
      { manual_illustrate: '选择业主的房间，填写报修内容，并拍照。', manual_image1: photoOf('wrench') },
      { manual_illustrate: '点击“确认报修”，客服随即派单。' },
    ]),
    video_link: keep(`data:video/webm;base64,${readFileSync(`${import.meta.dirname}/lecture.webm`, 'base64')}`),
  },
  entry(3, '物业收费', '现场收费讲座：从欠费查询到开票', '物业收费主管讲解现场收费的完整流程，约四十分钟。', [
    { manual_illustrate: 'ly2468', manual_image1: 'https://video.example.com/lecture/2468' },
  ]),
  entry(
    2,
    '考勤管理',
    '忘记打卡怎么办',
    '缺卡后三天内可以申请补卡。',
    steps('打开“我的”中的“考勤管理”。', '点击“申请补卡”，选择缺卡的班次并说明理由。'),
  ),
  entry(
    1,
    '考勤管理',
    '如何申请请假',
    '请假由直属上级审批。',
    steps('打开“我的”中的“考勤管理”。', '点击“申请请假”，填写时间和理由。'),
  ),
  entry(1, '巡逻管理', '如何开始巡逻', '巡逻时请保持定位打开。', steps('打开“巡逻管理”。', '选择路线，点击“开始巡逻”。')),
  entry(
    2,
    '抄表管理',
    '抄错表了如何更正',
    '读数提交后不能自行修改。',
    steps('在抄表记录中找到该户，核对读数和照片。', '把正确的读数告诉上级，由后台更正。'),
  ),
  entry(
    1,
    '工作安排',
    '如何安排工作给下级',
    '安排后下级会收到通知。',
    steps('打开“工作安排”。', '点击右下角的加号，填写工作内容。'),
  ),
  entry(2, '工作安排', '收到工作后如何拒绝', '拒绝可能会受到处罚。', steps('打开工作详情，点击“拒绝”，填写理由。')),
  entry(
    1,
    '物品管理',
    '如何领取物品',
    '领取需要保管人同意。',
    steps('在“我的物品”中点击“全部物品”。', '选择物品，点击“申请领用”。'),
  ),
  entry(1, '报销管理', '如何提交报销', '请保留好票据原件。', steps('打开“报销管理”，拍下票据，填写金额。')),
  entry(2, '发票管理', '如何给业主开票', '只有财务人员可以开票。', steps('在“发票管理”中打开业主的申请，点击“开票”。')),
  entry(
    2,
    '账号设置',
    '如何更换手机号',
    '需要原手机号的验证码。',
    steps('打开“设置”中的“账号设置”。', '点击“修改手机”，按提示操作。'),
  ),
]

const readersIn = perWorld(() => new Set<Account>())

/** Whoever opens the manual for the first time finds its newest entry marked. */
serve(userApi.getManuallist, ({ pageIndex, names }, caller) => {
  // Must be asked before the next line adds the caller, or nobody would ever be new.
  const isNew = !readersIn(caller).has(caller.account)
  // Any request counts as the first visit, even a search that doesn't find the newest entry; the
  // mark is then gone without having been seen.
  readersIn(caller).add(caller.account)
  // Filtering keeps the original objects, and copies are made only in the mapping. That is why the
  // comparison with entries[0] by identity works there. No search text keeps all entries.
  const found = entries.filter(({ manual_name }) => manual_name.includes(names ?? ''))
  return pageOf(
    found.map((entry) => ({ ...entry, red_dot: Number(isNew && entry === entries[0]) })),
    pageIndex,
  )
})
// The set removes repeated areas and keeps the order of their first appearance: 考勤管理 has two
// entries but is listed once.
serve(userApi.gettypeList, () => ({
  datalist: [...new Set(entries.map(({ manual_typename }) => manual_typename))].map((menu_name) => ({ menu_name })),
}))
// One empty field of the two is enough for a refusal.
serve(userApi.getsubmitClick, ({ submit_text, submit_name }) => {
  if (!submit_text || !submit_name) throw new Refusal('请填写功能和名称')
})

// This entry has both a video and pictures, so the example shows every kind of content a step or
// entry can hold.
openWith({ 'pages/mine/manualDelist': { item: entries[0] } })
