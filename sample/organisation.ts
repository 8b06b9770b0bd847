/** The organisation as pickers go down it: companies, their projects, departments, posts and people. */
import type { Id, OrganisationMember } from '../src/api/types.ts'
import { same } from './common.ts'
import { accountOf, accounts, employersOf, personOf, projects, worksFor, type Account, type Post } from './people.ts'
import type { Caller } from './serve.ts'
import type { Visitor } from './worlds.ts'

/** A post with who holds it */
interface Seat extends Post {
  account: Account
  departmentId: number
  postId: number
  /** In each company people have another employee id beside their user id. */
  employeeId: number
}

const names: string[] = []
/**
 * Gives each new name the next number from 201 and a known name its old one. Departments and posts
 * share the sequence, so no department has the number of a post. The numbers depend on the order
 * in which seats are built.
 */
function numberOf(name: string): number {
  if (!names.includes(name)) names.push(name)
  return 201 + names.indexOf(name)
}

const seats = accounts.flatMap((account) =>
  personOf(account).posts.map((post): Seat => {
    // Company and project are part of the key, so departments of the same name in two projects get
    // different numbers.
    const department = `${post.orgId} ${post.projectId} ${post.department}`
    return {
      ...post,
      account,
      departmentId: numberOf(department),
      postId: numberOf(`${department} ${post.post}`),
      employeeId: personOf(account).id * 100 + post.orgId,
    }
  }),
)

/**
 * Without a seat in the company, the person's first seat is returned, so callers who care must
 * compare its orgId. Everybody needs at least one post, or the result is undefined in spite of its
 * type.
 */
export const seatIn = (account: Account, orgId: unknown) =>
  seats.find((seat) => seat.account === account && same(seat.orgId, orgId)) ?? seats.find((seat) => seat.account === account)!
/**
 * Undoes the employee id from above: person 7 in company 12 has 7 * 100 + 12 = 712, and 712 / 100
 * rounds down to 7. This holds only while company ids stay below 100.
 */
export const accountOfEmployee = (employeeId: unknown) => accountOf(Math.floor(Number(employeeId) / 100))

/** Where to look. A company without a project means its head office. */
export interface Place {
  org_id?: Id | null
  project_id?: Id | null
  dept_id?: Id | null
  post_id?: Id | null
}

/**
 * The narrowest id wins and the wider ones are then ignored, as post and department numbers are
 * unique across companies.
 */
function seatsAt({ org_id, project_id, dept_id, post_id }: Place): Seat[] {
  if (post_id) return seats.filter(({ postId }) => same(postId, post_id))
  if (dept_id) return seats.filter(({ departmentId }) => same(departmentId, dept_id))
  // A missing, null or empty project id becomes '' on both sides, so it finds only seats without a
  // project, not the whole company.
  return seats.filter(({ orgId, projectId }) => same(orgId, org_id) && same(projectId ?? '', project_id || ''))
}

export const employeesAt = (visitor: Visitor, place: Place) =>
  seatsAt(place).filter(({ account, orgId }) => worksFor(visitor, account, orgId))

/**
 * Keeps the place of the first unit with an id, but the content of the last.
 */
const unique = <Unit extends object>(units: Unit[], id: keyof Unit) => [
  ...new Map(units.map((unit) => [unit[id], unit])).values(),
]

export const companiesOf = (caller: Caller) => employersOf(caller, caller.account)
export const projectsOf = (orgId: unknown) =>
  projects.filter((project) => same(project.orgId, orgId)).map(({ id, name }) => ({ project_id: id, project_name: name }))
export const departmentsAt = (place: Place) =>
  unique(
    seatsAt(place).map(({ departmentId, department }) => ({ dept_id: departmentId, dept_name: department })),
    'dept_id',
  )
export const postsAt = (place: Place) =>
  unique(
    seatsAt(place).map(({ postId, post }) => ({ post_id: postId, post_name: post })),
    'post_id',
  )
export const colleagueOf = ({ account, employeeId }: Seat) => ({
  employee_id: employeeId,
  employee_name: personOf(account).name,
  sys_user_id: personOf(account).id,
})

/** What a place has to offer on the level that a picker asks for. */
export function choicesAt(caller: Caller, level: number, place: Place): OrganisationMember[] {
  if (level === 1) return companiesOf(caller).map(({ orgId, orgName }) => ({ org_id: orgId, org_name: orgName }))
  if (level === 2) return projectsOf(place.org_id)
  if (level === 3) return departmentsAt(place)
  if (level === 4) return postsAt(place)
  return employeesAt(caller, place).map(colleagueOf)
}
