/** Insurance claims, filed elsewhere, which superiors review */
import type { ClaimRecord } from '../../src/api/claimsApi.ts'
import { claimsApi } from '../../src/api/index.ts'
import {
  countTurns,
  countWaiting,
  decide,
  file,
  listFor,
  outcomeOf,
  passOn,
  shownState,
  turnOf,
  type Decision,
  type Filed,
} from '../approvals.ts'
import { found, numberFrom, same } from '../common.ts'
import { on } from '../dates.ts'
import { roomAt } from '../estates.ts'
import { openWith, viewer } from '../examples.ts'
import { markOf } from '../marks.ts'
import { personOf, profileOf, projectOf, wordsFor, type Account } from '../people.ts'
import { pageOf, serve, type Caller } from '../serve.ts'
import { perWorld } from '../worlds.ts'

interface Claim extends Filed {
  /**
   * The omitted fields are not stored, because rowFor derives them from the claim's id, steps and
   * filing time on each read, so a decision shows in the next row built.
   */
  facts: Omit<ClaimRecord, 'id' | 'disId' | 'ins_state' | 'begin_time'>
}

const claimsIn = perWorld((visitor): Claim[] => {
  // Starts from defaults that the given facts override. With days at 2, the claim was filed two
  // days ago at 13:50 and the event happened five days ago at 22:15.
  function claim(
    applicant: Account,
    days: number,
    room: string | undefined,
    facts: Partial<Claim['facts']> & { ins_name: string },
    ...decisions: Decision[]
  ) {
    // Without a room, place stays undefined and so do the address and contact fields. The
    // repairer's claim supplies its own ry_name and ry_tell instead.
    const place = room ? roomAt(101, room) : undefined
    return file(
      visitor,
      { applicant, filed: on(-days, '13:50'), superiors: 2, decisions },
      {
        facts: {
          pro_id: 101,
          proName: projectOf(101)!.name,
          district: place?.district,
          floor: place?.tower,
          unit: place?.unit,
          house_number: place?.code,
          ry_name: place?.owner.name,
          ry_tell: place?.owner.tel,
          claims_amount: 500,
          taking_sides: 1,
          event_time: on(-days - 3, '22:15'),
          ...facts,
        },
      },
    )
  }
  return numberFrom(4701, [
    claim('caretaker', 2, '二期-3号楼-1单元-301', {
      ins_name: '二期 3 号楼顶层水管爆裂，三户业主地板及家具浸水受损',
      claimee_type: 1,
      claims_type: 3,
      tr_money: 12800,
      ins_cer: '公共立管老化爆裂，夜间无人发现。',
      actual_amount: 9600,
      payout_amount: 9600,
      ins_shuomin: '保险公司已现场定损。',
    }),
    claim('repairer', 4, undefined, {
      ins_name: '维修工工伤理赔',
      claimee_type: 5,
      claims_type: 7,
      tr_money: 3200,
      ry_name: personOf('repairer').name,
      ry_tell: '13800138002',
      ins_cer: '更换路灯时从梯子上滑落。',
      actual_amount: 2700,
      payout_amount: 2700,
      taking_sides: 2,
    }),
    claim(
      'caretaker',
      35,
      '一期-1号楼-1单元-101',
      {
        ins_name: '外墙瓷砖脱落砸车',
        claimee_type: 3,
        claims_type: 9,
        tr_money: 4500,
        ins_cer: '大风。',
        actual_amount: 4000,
        payout_amount: 4000,
      },
      [1, '材料齐全。'],
      [1, '同意理赔。'],
    ),
  ])
})

/**
 * The row depends on who asks: isApprovalButton is true just for the approver whose turn it is,
 * and the dot comes from the caller's own mark. The outcome is an index, so 0, 1 or 2 is sent as
 * 2, 4 or 7, and an agreed claim shows as 4.
 */
const rowFor = (caller: Caller, claim: Claim): ClaimRecord => ({
  ...claim.facts,
  id: claim.id,
  disId: claim.id * 10,
  ins_state: [2, 4, 7][outcomeOf(claim.steps)],
  begin_time: claim.filed,
  dot: !!markOf(caller, claim),
  isApprovalButton: turnOf(claim.steps)?.approver === caller.account,
  shenHeList: claim.steps.map((step) => {
    // The name gets a field of its own. The remaining words are joined with hyphens after the
    // empty ones are dropped, so no stray hyphen appears.
    const { name, ...post } = wordsFor(step.approver, claim.orgId)
    return {
      user_head_portrait: profileOf(caller, step.approver).portrait,
      user_name: name,
      begin_time: step.time,
      dept_info: Object.values(post).filter(Boolean).join('-'),
      remark: step.opinion,
      check_state: [3, 0, 1, 2][shownState(claim.steps, step)],
    }
  }),
})

serve(claimsApi.getClaimLayStatus, ({ org_id, query_type, pageIndex }, caller) =>
  pageOf(
    listFor(caller, claimsIn(caller), org_id, query_type === 2).map((claim) => rowFor(caller, claim)),
    pageIndex,
  ),
)
serve(claimsApi.updateAuditStatus, ({ id, check_state }, caller) => {
  const claim = found(claimsIn(caller).find((claim) => same(claim.id, id)))
  // The client sends 0 for consent, which is recorded as state 1. Any other value becomes 2, a
  // refusal.
  decide(claim.steps, caller, check_state === 0 ? 1 : 2)
  // Must follow decide, so that the claim is passed on with the new decision already in its steps.
  passOn(caller, claim)
  return { id }
})
countWaiting('claimsApplyCount', (caller, orgId) => countTurns(caller, claimsIn(caller), orgId))

/**
 * The detail page takes a whole row instead of an id, so its example is built once, when the
 * module loads, from the first claim as the manager sees it.
 */
const manager = viewer('manager')
openWith({
  'pages/mine/settlement/settlementIndex': { flag: 0 },
  'pages/mine/settlement/settlementDetail': { item: rowFor(manager, claimsIn(manager)[0]), type: 0 },
})
