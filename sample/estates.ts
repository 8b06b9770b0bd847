import type { BuildingNode } from '../src/api/types.ts'

/** Who owns a room, and reports from it */
export interface Owner {
  id: number
  name: string
  tel: string
  sex: 1 | 2
}

export interface Room {
  id: number
  projectId: number
  district: string
  tower: string
  unit: string
  code: string
  /** Square metres */
  area: number
  owner: Owner
}

const estates: Record<number, Record<string, string[]>> = {
  101: { 一期: ['1号楼', '2号楼'], 二期: ['3号楼', '5号楼'] },
  102: { 南区: ['1号楼', '2号楼'] },
  301: { 一区: ['1号楼', '2号楼'] },
}
const units = ['1单元', '2单元']
const floors = [1, 2, 3, 4, 5, 6]

const surnames = '王李张刘陈杨黄赵周吴徐孙马朱胡林郭何高'
const men = ['志强', '伟', '建平', '浩然', '德福', '文斌', '立军']
const women = ['秀兰', '敏', '雪梅', '佳怡', '淑芬', '晓燕', '丽华']

function ownerOf(roomId: number, n: number): Owner {
  const sex = n % 2 ? 2 : 1
  const name = surnames[n % surnames.length] + (sex === 2 ? women : men)[Math.floor(n / 2) % men.length]
  return { id: roomId * 10, name, tel: `13${500_000_000 + ((roomId * 7_654_321) % 400_000_000)}`, sex }
}

export const rooms: Room[] = Object.entries(estates).flatMap(([projectId, districts]) =>
  Object.entries(districts)
    .flatMap(([district, towers]) => towers.map((tower) => ({ district, tower })))
    .flatMap((place) => units.map((unit) => ({ ...place, unit })))
    .flatMap((place) => floors.flatMap((floor) => [`${floor}01`, `${floor}02`]).map((code) => ({ ...place, code })))
    .map((place, n) => {
      const id = Number(projectId) * 1000 + n + 1
      return { id, projectId: Number(projectId), ...place, area: 62.5 + ((id * 7) % 80), owner: ownerOf(id, n) }
    }),
)

/** Whoever owns a room, the first one first. One couple owns theirs together. */
export const ownersOf = ({ id, owner }: Room): Owner[] =>
  id === 101_001 ? [owner, { id: owner.id + 1, name: '欧阳海燕', tel: '13604713358', sex: 2 }] : [owner]

export const roomOf = (id: unknown) => rooms.find((room) => String(room.id) === String(id))

/** The room at a path such as 一期-1号楼-2单元-301 */
export function roomAt(projectId: number, path: string): Room {
  const room = rooms.find((room) => room.projectId === projectId && pathOf(room) === path)
  if (!room) throw new Error(`There is no room ${path} in ${projectId}`)
  return room
}

export const pathOf = ({ district, tower, unit, code }: Room) => [district, tower, unit, code].join('-')
export const addressOf = ({ district, tower, unit, code }: Room) => `${district}${tower}${unit}${code}室`

/** The project's rooms by district, tower and unit */
export function buildingsOf(projectId: unknown): BuildingNode[] {
  const mine = rooms.filter((room) => String(room.projectId) === String(projectId))
  return nodes(mine, ['district', 'tower', 'unit', 'code'])
}

function nodes(rooms: Room[], [level, ...below]: ('district' | 'tower' | 'unit' | 'code')[]): BuildingNode[] {
  return [...new Set(rooms.map((room) => room[level]))].map((name) => {
    const inside = rooms.filter((room) => room[level] === name)
    const [{ id }] = inside
    return { buildDistrictCode: name, buildId: id, infoId: id, childList: below.length ? nodes(inside, below) : [] }
  })
}
