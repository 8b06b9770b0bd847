/** Companies that the sample has nothing of but their places among all others */
export interface Rival {
  /**
   * One rival serves all three levels: entryOf picks the names that a level shows, and its share
   * scales the figures per day.
   */
  companyName: string
  projectName: string
  userName: string
  gender: 1 | 2
  /** In a day */
  points: number
  /** Percent */
  chargeRate: number
  /** Yuan in a day */
  chargeAmount: number
}

/**
 * The last three are all plain numbers, so the compiler wouldn't notice if two were swapped.
 */
const rival = (
  companyName: string,
  projectName: string,
  userName: string,
  gender: 1 | 2,
  points: number,
  chargeRate: number,
  chargeAmount: number,
): Rival => ({ companyName, projectName, userName, gender, points, chargeRate, chargeAmount })

/**
 * The order matters just between equal figures, because rank sorts the rows anew for each measure.
 */
export const rivals = [
  rival('青城物业服务有限公司', '大学城南苑', '云晓峰', 1, 412, 97.8, 18_240.5),
  rival('敕勒川物业管理有限公司', '敕勒川花园', '乌兰', 2, 305, 96.1, 12_060),
  rival('内蒙古自治区草原明珠物业管理集团有限责任公司', '草原明珠国际社区三期（含商业街）', '阿拉坦其其格', 2, 268, 95.4, 9830),
  rival('金川物业服务有限公司', '金川家园', '郭永强', 1, 176, 93, 7315.2),
  rival('如意物业管理有限公司', '如意湾', '武丽娟', 2, 131, 91.7, 5480),
  rival('大青山物业服务有限公司', '山水文园', '韩磊', 1, 98, 88.9, 4126),
  rival('滨海新城物业管理有限公司', '滨海一号院', '冯雅琴', 2, 72, 84.2, 2950.8),
  rival('昭君物业服务有限公司', '昭君花苑', '任志刚', 1, 58, 79.5, 2211),
  rival('丰州物业管理有限公司', '丰州嘉园', '郝美玲', 2, 46, 76, 1540),
  rival('玉泉物业服务有限公司', '玉泉新居', '贾文涛', 1, 38, 73.3, 980.4),
  rival('白塔物业管理有限公司', '白塔小镇', '薛婷', 2, 24, 58.6, 365),
]
