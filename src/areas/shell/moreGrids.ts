import { itemList, type Tile } from '@/common/tiles'

/** What differs from the home screen, by the names there. Some functions hang on other menu ids. */
const differences: Record<string, Partial<Tile>> = {
  报修待处理: { menuId: '1100', link: 'pages/repair/index' },
  公区待处理: { menuId: '1107' },
  工作安排: { name: '我的工作安排' },
  计划待完成: { link: 'pages/cycleplan/becompleted/index' },
  待盖章: { menuId: '946' },
  待保养: { menuId: '834' },
  待退款: { menuId: '851' },
  待开票: { menuId: '1079' },
  抄水表: { menuId: '780' },
  抄电表: { menuId: '773' },
  增加失物: { menuId: '660' },
  代报修: { menuId: '1100' },
  车位收费: { menuId: '620', name: '车辆车位收费' },
  收水费: { menuId: '680' },
  收电费: { menuId: '680', link: 'pages/charge/fees/feesCharge?type=2' },
  新增报销: { menuId: '922' },
  发布随手拍: { menuId: '1111' },
  新增通讯录: { menuId: '999' },
}

/** Stands before 待盖章, and only here. */
const renovations: Tile = {
  name: '装修待审批',
  menuId: '515',
  img: '/static/index1/fitment.png',
  link: 'pages/pendings/approvals',
}

/** The functions of a group of the home screen */
export function moreOf(type: number | string | undefined) {
  const group = itemList.find(({ id }) => id === Number(type))
  return (
    group && {
      title: group.name,
      tiles: group.project.flatMap((tile) => {
        const changed = { ...tile, ...differences[tile.name] }
        return tile.name === '待盖章' ? [renovations, changed] : changed
      }),
    }
  )
}
