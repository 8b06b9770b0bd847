import { articleApi } from '../src/api/index.ts'
import { accounts, companies, personOf, projects } from './people.ts'
import { serve } from './serve.ts'

/** The pickers' way down: companies, the projects of one, their departments and posts. arrangementApi.applyUser shares it. */
serve(articleApi.getApplyUser, ({ level, org_id, project_id, dept_id }, { person }) => {
  if (level === 1) {
    const own = companies.filter(({ orgId }) => person.posts.some((post) => post.orgId === orgId))
    return { datalist: own.map(({ orgId, orgName }) => ({ org_id: orgId, org_name: orgName })) }
  }
  if (level === 2) {
    const within = projects.filter(({ orgId }) => orgId === Number(org_id))
    return { datalist: within.map(({ id, name }) => ({ project_id: id, project_name: name })) }
  }
  const posts = accounts
    .flatMap((account) => personOf(account).posts)
    .filter(({ orgId, projectId }) => orgId === Number(org_id) && (projectId ?? 0) === Number(project_id))
  // Departments and posts have no numbers here: their names do.
  const departments = new Set(posts.map(({ department }) => department))
  if (level === 3) return { datalist: [...departments].map((name) => ({ dept_id: name, dept_name: name })) }
  const within = new Set(posts.filter(({ department }) => department === dept_id).map(({ post }) => post))
  return { datalist: [...within].map((name) => ({ post_id: name, post_name: name })) }
})
