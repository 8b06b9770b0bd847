import { countBy } from '../counters.ts'

countBy('patrolCount', (_, orgId) => (orgId === 12 ? 1 : 2))
