import { post } from './endpoint.ts'

export const getBookLink = post<object, { link: string }>('/rest/v1/draloSysAppEditionService/getLinkBySellBooksLink')
