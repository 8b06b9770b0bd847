import { countBy } from '../counters.ts'

countBy('count2', (_, orgId) => (orgId === 12 ? 3 : 0))
