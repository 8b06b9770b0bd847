/** Companies, projects, departments, posts and people, which the forms of all areas offer. */
import { arrangementApi, arrangementApi1, articleApi, chargeApi, goodsApi, staffApi } from '../../src/api/index.ts'
import {
  choicesAt,
  colleagueOf,
  companiesOf,
  departmentsAt,
  employeesAt,
  postsAt,
  projectsOf,
  seatIn,
  type Place,
} from '../organisation.ts'
import { companyOf, postIn, projects, superiorsOf } from '../people.ts'
import { serve, type Caller } from '../serve.ts'

/** The head office acts in the company and all its projects, everybody else in their own project. */
serve(chargeApi.projectName, ({ orgId }, { account }) => {
  const company = companyOf(orgId)
  const { projectId } = postIn(account, orgId)
  const nodes = projects
    .filter((project) => project.orgId === company?.orgId && (!projectId || project.id === projectId))
    .map((project) => ({ node_type: 2, node_id: project.id, node_name: project.name, organize_id: project.orgId }))
  if (projectId || !company) return { datalist: nodes }
  return {
    datalist: [{ node_type: 1, node_id: company.orgId, node_name: company.orgName, organize_id: company.orgId }, ...nodes],
  }
})

/** The projects in which somebody acts */
function ownProjects({ account }: Caller, orgId: unknown) {
  const { projectId } = postIn(account, orgId)
  return projectsOf(orgId).filter(({ project_id }) => !projectId || project_id === projectId)
}

serve(chargeApi.projectNameData, ({ org_id }, caller) => ({
  datalist: ownProjects(caller, org_id).map(({ project_id, project_name }) => ({
    projectId: project_id,
    projectName: project_name,
  })),
}))
serve(arrangementApi.projectData, ({ org_id }) => ({ datalist: projectsOf(org_id) }))
serve(arrangementApi.getProject, ({ org_id }, caller) => ({
  names: ownProjects(caller, org_id).map(({ project_id, project_name }) => ({ pro_id: project_id, pro_name: project_name })),
}))
serve(staffApi.getOrgListBy, (_, caller) => ({
  allList: companiesOf(caller).map(({ orgId, orgName }) => ({ orgId, orgName })),
}))
serve(staffApi.toPro, ({ org_id }) => ({
  projectList: projectsOf(org_id).map(({ project_id, project_name }) => ({ projectId: project_id, projectName: project_name })),
  deptList: departmentsAt({ org_id }).map(({ dept_id, dept_name }) => ({ deptId: dept_id, deptName: dept_name })),
}))
serve(arrangementApi.applyUserExistOrganize, (_, caller) => ({
  datalist: companiesOf(caller).map(({ orgId, orgName }) => ({ org_id: orgId, org_name: orgName })),
}))

/** Whoever works in a project has no say about the departments of the head office. */
const hasSay = ({ account }: Caller, { org_id, project_id }: Place) => !!project_id || !postIn(account, org_id).projectId
const ownChoicesAt = (caller: Caller, level: number, place: Place) =>
  level === 3 && !hasSay(caller, place) ? [] : choicesAt(caller, level, place)

serve(articleApi.getApplyUser, ({ level, ...place }, caller) => ({ datalist: ownChoicesAt(caller, level, place) }))

/** Work goes to others who are still there, and not to those above the caller. */
const workersAt = (caller: Caller, place: Place) =>
  employeesAt(caller, place).filter(
    ({ account, orgId }) => account !== caller.account && !superiorsOf(caller, caller.account, orgId).includes(account),
  )
const withWorkers = <Unit extends Place>(caller: Caller, units: Unit[]) =>
  units.filter((unit) => workersAt(caller, unit).length > 0)

serve(arrangementApi1.getLocationSelection, ({ level, ...place }, caller) =>
  level === 5 ? workersAt(caller, place).map(colleagueOf) : withWorkers(caller, ownChoicesAt(caller, level, place)),
)
serve(arrangementApi1.getLocationSelection1, ({ level, ...place }, caller) => choicesAt(caller, level, place))
serve(goodsApi.getDepartmentEmployeesByCurrentUser, ({ level, ...place }, caller) => choicesAt(caller, level, place))

serve(arrangementApi.getDept, (place) => ({ datalist: departmentsAt(place) }))
serve(arrangementApi.getDeptnew, (place, caller) => ({
  datalist: hasSay(caller, place) ? withWorkers(caller, departmentsAt(place)) : [],
}))
serve(arrangementApi.getPost, (place) => ({ datalist: postsAt(place) }))
serve(arrangementApi.getEmployee, (place, caller) => ({ datalist: employeesAt(caller, place).map(colleagueOf) }))
serve(arrangementApi.getEmployees, ({ org_id }, { account }) => ({ employee_id: seatIn(account, org_id).employeeId }))
/** Without a project it names everybody in the company. */
serve(arrangementApi.getProjectEmployee, ({ org_id, pro_id }, caller) => {
  const places = pro_id ? [pro_id] : [null, ...projectsOf(org_id).map(({ project_id }) => project_id)]
  return { datalist: places.flatMap((project_id) => employeesAt(caller, { org_id, project_id })).map(colleagueOf) }
})
