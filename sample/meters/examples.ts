import { openWith, viewer } from '../examples.ts'
import { projectOf } from '../people.ts'
import { dueMeter, listedReading } from './answers.ts'
import { olderRow } from './older.ts'
import { isDue, lastReading, meters, type Medium } from './store.ts'

const caller = viewer('caretaker')

function examplesOf(medium: Medium) {
  const owners = meters.filter((meter) => meter.medium === medium && meter.type === 1)
  const due = owners.filter((meter) => isDue(caller, meter)).slice(0, 3)
  const read = owners.find((meter) => !isDue(caller, meter))!
  const place = { proId: read.projectId, proName: projectOf(read.projectId)!.name }
  return {
    entry: { item: dueMeter(caller, due[1]), par: due.map((meter) => dueMeter(caller, meter)) },
    reading: { item: { ...listedReading(lastReading(caller, read)!), ...place } },
    meter: { item: { id: read.id }, par: [] },
    olderEntry: { item: olderRow(caller, due[1]), par: due.map((meter) => olderRow(caller, meter)) },
    olderReading: { item: olderRow(caller, read) },
  }
}

const water = examplesOf('water')
const power = examplesOf('power')

openWith({
  'pages/watthour/watthourIndex': { typeNot: 1 },
  'pages/watthour/watth': { type: 1 },
  'pages/watthour/allWaterMeters': { typeNot: 1 },
  'pages/watthour/allPowerMeters': { typeNot: 1 },
  'pages/watthour/detalhour': water.olderReading,
  'pages/meter/notPowerMeter': { typeNot: 1 },
  'pages/meter/indexPowerMeter': { type: 1 },
  'pages/meter/notMeter': { notType: 1 },
  'pages/meter/indexMeter': { type: 1 },
  'pages/meter/ownerDetalsMeter': water.entry,
  'pages/meter/powerDetalsMeter': power.entry,
  'pages/meter/dianDetalsMeter': power.olderEntry,
  'pages/meter/detalMeter': water.reading,
  'pages/meter/detalPowerMeter': power.reading,
  'pages/meter/allWaterMetersDetails': water.meter,
  'pages/meter/allPowerMetersDetails': power.meter,
})
