import type { BlacklistApplication } from '@/api/articleApi'
import { companyName } from '@/common/scope'
import { splicing } from '@/common/texts'

/** Who asks for a blacklisting, after their post */
export const blacklister = ({ pro_name, org_id, org_name, dept_name, post_name, by_user_name }: BlacklistApplication) =>
  splicing(false, [pro_name || companyName(org_id, org_name ?? ''), dept_name, post_name, by_user_name])
