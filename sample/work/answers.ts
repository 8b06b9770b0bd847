import { countBy } from '../counters.ts'

countBy('workCount', (_, orgId) => (orgId === 12 ? 3 : 1))
