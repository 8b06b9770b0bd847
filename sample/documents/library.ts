/** The documents of the companies, by kind and category, and those that belong to single employees */
import type { LibraryDocument } from '../../src/api/fileApi.ts'
import { fileApi } from '../../src/api/index.ts'
import { numberFrom } from '../common.ts'
import { on } from '../dates.ts'
import { openWith, viewer } from '../examples.ts'
import { mark, markOf } from '../marks.ts'
import { contract, pdfOf } from '../pdf.ts'
import { accounts, companyOf, personOf, projectOf, worksFor, type Account } from '../people.ts'
import { pageOf, serve, type Caller } from '../serve.ts'
import { keep } from '../uploads.ts'
import { perWorld } from '../worlds.ts'

/**
 * One entry of the library. It belongs to a company, or to a single employee if owner is set, and
 * the two groups are listed by different requests.
 */
interface Document {
  id: number
  kind: string
  category: string
  title: string
  text: string
  added: string
  author: Account
  /**
   * Addresses, which documentRow joins with @ into one text; an address must not contain that
   * character itself.
   */
  files: string[]
  orgId: number
  /**
   * Without one, the document is listed for each project of its company.
   */
  projectId?: number
  department?: string
  /** Whose it is, if it isn't the company's */
  owner?: Account
}

const sheet = (...lines: string[]) => keep(`data:text/csv;base64,${Buffer.from(`\ufeff${lines.join('\n')}`).toString('base64')}`)

/**
 * Builds the list together with the marks of those who haven't seen a document yet. rowsFor reads
 * it through this function on each request.
 */
const documentsIn = perWorld((visitor): Document[] => {
  // Grows by 9 with each call of document, so the first is 9 days old, the second 18 and the
  // sixteenth 144. The order of the list below therefore decides the dates, newest first.
  let days = 0
  // The facts come last and override the values before them. The default with project 101 applies
  // just when no facts are given: an empty object makes a document of the whole company, and facts
  // of other kinds have to repeat the project.
  const document = (
    kind: string,
    category: string,
    title: string,
    text: string,
    facts: Partial<Document> = { projectId: 101 },
  ): Document => ({
    id: 0,
    kind,
    category,
    title,
    text,
    added: on(-(days += 9), '10:20'),
    author: 'manager',
    files: [pdfOf([title, '', text])],
    orgId: 12,
    ...facts,
  })
  // The id 0 set above is a placeholder that numberFrom replaces, which has to happen before the
  // marks are handed out by id below.
  const documents = numberFrom(7001, [
    document('应急预案', '火灾应急预案', '高层住宅火灾应急预案', '发现火情后的报警、疏散与初期扑救分工。'),
    document('应急预案', '水浸应急预案', '地下车库防汛预案', '暴雨蓝色预警起，沙袋与水泵就位。'),
    document('应急预案', '电梯故障应急预案', '电梯困人处置流程', '接警后 5 分钟内到场安抚，30 分钟内由维保单位解困。', {}),
    document('合同', '物业合同', '阳光花园前期物业服务合同', '服务范围、标准与收费，附补充协议。', {
      projectId: 101,
      files: [
        pdfOf(['前期物业服务合同', '', '甲方：阳光花园业主委员会', '乙方：绿源物业管理有限公司']),
        pdfOf(['补充协议', '', '增加中心花园的绿化养护。']),
      ],
    }),
    document('合同', '维保合同', '电梯维保合同', '每半月保养一次，全年无休接警。'),
    document('合同', '劳动合同', '劳动合同范本（楼栋管家）', '新员工入职时签订，一式两份。', {}),
    document('范本', '客服范本', '业主来访登记表', '打印后放在前台。', {
      department: '客服部',
      projectId: 101,
      files: [sheet('日期,房号,姓名,事由,处理人')],
    }),
    document('文件', '报表', '物业费收缴统计表', '按楼栋统计，每月更新。', {
      projectId: 101,
      files: [sheet('楼栋,应收,实收', '1号楼,48200,45100', '2号楼,46900,46100')],
    }),
    document('文件', '会议纪要', '项目月度例会纪要', '上月工作总结与本月安排。'),
    document('设备资料', '工程设备资料', '水泵房设备台账', '型号、安装日期与保养周期。', {
      projectId: 101,
      files: ['file://office-pc/工程部/水泵房设备台账.doc'], // Nobody else can open that.
    }),
    document('小区固定设备资料', '消防设备资料', '消火栓点位图', '各楼层消火栓与灭火器的位置。'),
    document('基建文件', '管线资料', '地下管线竣工图', '给排水、燃气与弱电管线。'),
    document('函件', '发出函件', '致自来水公司的函', '申请更换二期总水表。'),
    document('我的文件', '我的文件', '劳动合同', '本人与公司签订的劳动合同。', { owner: 'caretaker', files: [contract] }),
    document('我的文件', '我的文件', '物业管理员证书', '培训结业证书扫描件。', { owner: 'caretaker' }),
    document('我的文件', '我的文件', '电工操作证', '有效期内的特种作业证书。', { owner: 'repairer' }),
  ])
  // Leaves about a third without a mark, so that both states show up: 7001 leaves 2 and is marked,
  // 7002 leaves 0 and isn't.
  for (const one of documents.filter(({ id }) => id % 3 !== 0)) {
    // A personal document concerns its owner alone; another one concerns all who work for its
    // company.
    const readers = one.owner ? [one.owner] : accounts.filter((account) => worksFor(visitor, account, one.orgId))
    mark(visitor, one, ...readers)
  }
  return documents
})

/**
 * Turns a document into the row that phones expect, with empty text for a missing project or
 * department and 0 where the caller has no mark. Several files become one text, such as a@b.
 */
const documentRow = (caller: Caller, document: Document): LibraryDocument => ({
  file_title: document.title,
  file_number: `WJ${document.id}`,
  file_kind: document.kind,
  file_kind_child: document.category,
  file_path: document.files.join('@'),
  file_text: document.text,
  user_name: personOf(document.author).name,
  create__time: document.added,
  org_id: document.orgId,
  org_name: companyOf(document.orgId)!.orgName,
  project_name: projectOf(document.projectId)?.name ?? '',
  dept_names: document.department ?? '',
  post_names: '',
  red_dot_id: markOf(caller, document) ?? 0,
})

/**
 * Both lists go through here and differ just in their condition, which sees the whole document
 * before it is cut down to a row.
 */
const rowsFor = (caller: Caller, isMeant: (document: Document) => boolean) =>
  documentsIn(caller)
    .filter(isMeant)
    .map((document) => documentRow(caller, document))

serve(fileApi.getFileList, ({ pageIndex, pro_id, file_kind, file_kind_child }, caller) => {
  // For an unknown project this is undefined, which no orgId equals, so the list comes out empty.
  // That comparison also has to stand before project.id is read below, since it keeps the missing
  // project from being touched.
  const project = projectOf(pro_id)
  const rows = rowsFor(
    caller,
    ({ owner, kind, category, orgId, projectId }) =>
      !owner &&
      kind === file_kind &&
      category === file_kind_child &&
      orgId === project?.orgId &&
      (!projectId || projectId === project.id),
  )
  return pageOf(rows, pageIndex)
})
// Documents of the company have no owner and so never match the caller. Kind and category aren't
// asked for here.
serve(fileApi.getMyFiles, ({ pageIndex, org_id }, caller) =>
  pageOf(
    rowsFor(caller, ({ owner, orgId }) => owner === caller.account && orgId === Number(org_id)),
    pageIndex,
  ),
)

const head = viewer('head')
// The detail page shows the fourth document, a contract with two files. It is picked by position,
// so an entry inserted before it changes the example.
openWith({
  'pages/data/contractindex': { text: '应急预案' },
  'pages/data/labourindex': { name: '火灾应急预案', text: '应急预案' },
  'pages/data/detaillabour': { item: documentRow(head, documentsIn(head)[3]) },
})
