import { countBy } from '../counters.ts'

countBy('cycleCount', (_, orgId) => (orgId === 12 ? 5 : 0))
