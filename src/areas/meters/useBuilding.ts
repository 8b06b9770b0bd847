import { meterApi } from '@/api'
import type { BuildingLevel } from '@/api/meterApi'
import type { Id } from '@/api/types'
import { useChain, type Chain } from '@/composables/useChain'

export type Building = Chain<'district' | 'floor' | 'unit' | 'houseNumber'>

/** The way down to a room of a project: district, building, unit and door. BuildingFilter draws it. */
export function useBuilding(projectId: () => Id | null): Building {
  const level = (label: string, code: keyof BuildingLevel) => ({
    label,
    async read({ district, floor, unit }: Building['ids']) {
      const query = { pro_id: projectId(), build_district_code: district, build_tower_code: floor, roomUnitNumber: unit }
      const { datalist } = await meterApi.buildingData(query)
      return datalist.flatMap(({ [code]: value }) => (value ? { text: String(value), value } : []))
    },
  })
  return useChain({
    district: level('区号', 'build_district_code'),
    floor: level('楼号', 'build_tower_code'),
    unit: level('单元号', 'roomUnitNumber'),
    houseNumber: level('门牌号', 'roomCode'),
  })
}
