import { countBy } from '../counters.ts'

countBy('renovationCheckCount', (_, orgId) => (orgId === 12 ? 3 : 0))
