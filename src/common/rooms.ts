import type { BuildingNode } from '../api/types'
import { splicing } from './texts'

/** The id of the flat or other room that a RoomField holds, once there is one. */
export const roomIdOf = (path: BuildingNode[]) => path[3]?.buildId || path[3]?.infoId || null

/** The same in words: 二期 - 5号楼 - 1单元 - 302 */
export const roomNameOf = (path: BuildingNode[], between = ' - ') =>
  splicing(
    false,
    path.map(({ buildDistrictCode }) => buildDistrictCode),
    between,
  )
