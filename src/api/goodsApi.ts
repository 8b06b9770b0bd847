import { record } from './endpoint.ts'

export const getBookLink = record<object, { link: string }>('/rest/v1/draloSysAppEditionService/getLinkBySellBooksLink')
