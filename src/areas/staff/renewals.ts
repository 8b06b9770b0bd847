import type { RenewalDetail } from '@/api/articleApi'
import { postsText } from '@/common/posts'

/** How long a contract may go on, by renew_length */
export const renewalLengths = ['', '一个月', '三个月', '六个月', '一年', '两年', '三年']

export const renewalSteps = ({ approvalList }: RenewalDetail) =>
  approvalList?.map((step) => ({ ...step, splicing: postsText(step.structureList) }))
