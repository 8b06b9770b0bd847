import { showToast } from 'vant'
import { arrangementApi } from '@/api'
import type { WorkKey } from '@/api/arrangementApi'
import { holdBackWhile } from '@/composables/holdBackWhile'
import { useRecord } from '@/composables/useRecord'
import { onLoad, onShow, useScreen } from '@/screens/hooks'
import { useDeeds, type Deed } from '@/composables/useDeeds'

/** The work that the screen's address names, and what has happened to it */
export function useWork() {
  const { pid = '', work_detail_id = '' } = useScreen().query
  const key = { pid, work_detail_id }
  const { record: work, load, refresh } = useRecord(() => arrangementApi.getDetailsData(key))
  const {
    record: events,
    refresh: readEvents,
    loading: readingEvents,
  } = useRecord(async () => {
    const { datalist } = await arrangementApi.getDetailsDataList(key)
    return datalist
  })
  function reread() {
    void readEvents()
    return work.value ? refresh() : load()
  }
  onShow(reread)
  return { key, work, events, load, reread, readEvents, readingEvents }
}

interface WorkForm<Seen> {
  /** Says what is missing. */
  findProblem: () => string | false | undefined
  send: (key: WorkKey) => Promise<string>
  /** Reads where the change leaves its trace. */
  read: (key: WorkKey) => Promise<Seen>
  traceIn: Deed<Seen>['traceIn']
}

/** For a form that changes the work which its address names, and then closes together with the screen below: the action, whether it runs, and what `read` has found. */
export function useWorkForm<Seen>({ findProblem, send, read, traceIn }: WorkForm<Seen>) {
  const { pid, work_detail_id = '', id = '' } = useScreen().query
  const key = pid ? { pid, work_detail_id } : { id }
  const { record: seen, refresh } = useRecord(() => read(key))
  onLoad(refresh)
  const [act, acting] = useDeeds(seen, refresh)
  holdBackWhile(acting)

  function submit() {
    const problem = findProblem()
    if (problem) showToast(problem)
    else void act({ send: () => send(key), traceIn, way: 2 })
  }
  return [submit, acting, seen] as const
}
