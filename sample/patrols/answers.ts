import { countBy } from '../counters.ts'

countBy('renovationCheckCount', (_, orgId) => (orgId === 12 ? 3 : 0))
countBy('patrolCount', (_, orgId) => (orgId === 12 ? 1 : 2))
