import { makeHttp } from './makeHttp'

export { makeJsonResponse, RequestTimeout } from './errors'
export type * from './types'

export const http = makeHttp({
  openFile: async ({ uri, name, type }) => new File([await (await fetch(uri)).blob()], name, { type }),
})
