import type { ListedReading, OlderMeter } from '../../api/meterApi.ts'
import type { Id } from '../../api/types.ts'
import { screen } from '../../screens/table/screen.ts'
import type { DueList, Household, OlderHousehold } from './handed-over.ts'

/** 1 owners, 2 public areas, 3 outsourced units */
type Kind = number | string
/** A meter to read, the list in which it stands, and later on the place where the way through that goes on */
type Entry = { item: Household; par?: Household[]; gap?: number; list?: DueList }
/** 1 says that the meters are for water. All others are for electricity. */
type OlderEntry = { item: OlderHousehold; par: OlderHousehold[]; gap?: number; type?: 1 }
type Reading = { item: ListedReading & { proId: Id; proName: string } }

export const meters = {
  'pages/meter/indexMeter': screen<{ type?: Kind }>('抄水表已抄表'),
  'pages/meter/detalPowerMeter': screen<Reading>('已抄表详情'),
  'pages/meter/indexPowerMeter': screen<{ type?: Kind }>('抄电表已抄表'),
  'pages/meter/notMeter': screen<{ notType?: Kind }>('抄水表未抄表'),
  'pages/meter/notPowerMeter': screen<{ typeNot?: Kind }>('抄电表未抄表'),
  'pages/meter/ownerDetalsMeter': screen<Entry>('抄水表详情'),
  'pages/meter/powerDetalsMeter': screen<Entry>('抄电表详情'),
  'pages/meter/dianDetalsMeter': screen<OlderEntry>('抄电表详情'),
  'pages/meter/allWaterMetersDetails': screen<{ item: { id: Id }; par?: Household[] }>('水表详情'),
  'pages/meter/allPowerMetersDetails': screen<{ item: { id: Id }; par?: Household[] }>('电表详情'),
  'pages/meter/detalMeter': screen<Reading>('已抄表详情'),
  'pages/meter/index': screen('抄电表'),
  'pages/watthour/watthourIndex': screen<{ typeNot?: Kind }>('业主表未抄表'),
  'pages/watthour/allWaterMeters': screen<{ typeNot?: Kind }>('全部水表'),
  'pages/watthour/allPowerMeters': screen<{ typeNot?: Kind }>('全部电表'),
  'pages/watthour/watth': screen<{ type?: Kind }>('业主表已抄表'),
  'pages/watthour/index': screen('抄水表'),
  'pages/watthour/watthTow': screen('公区表已抄表'),
  'pages/watthour/watthourIndexTow': screen('公区表未抄表'),
  'pages/watthour/watthThree': screen('外包表已抄表'),
  'pages/watthour/watthourIndexThree': screen('外包表未抄表'),
  'pages/watthour/detalhour': screen<{ item: OlderMeter }>('详情'),
  'pages/mine/reimAdmin/reimList': screen<{ pro_id?: Id }>('财务报销'),
}
