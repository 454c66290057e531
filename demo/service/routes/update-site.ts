import { existsSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { HttpError } from '../http-error'
import { type Route, RouteResponse } from '../router'
import type { Service } from '../service'

const NO_UPDATE = { minVersion: '0.1.0', latest: '0.1.0', notes: '' }

/** The update site for installed copies of the application. Serves the folder `updates` of the demo's data. */
export function updateSiteRoutes({ folder }: Service): Route[] {
  return [
    {
      method: 'GET',
      path: '/updates/:file',
      run: async ({ params: { file = '' } }) => {
        const path = join(folder.path, 'updates', file)
        if (/^\w[\w.-]*$/.test(file) && existsSync(path)) {
          const type = file.endsWith('.json') ? 'application/json' : 'application/octet-stream'
          return new RouteResponse(await readFile(path), { type })
        }
        if (file === 'desktop.json') return new RouteResponse(NO_UPDATE)
        throw new HttpError(404, 'There is no such file on the update site.', 'FILE_NOT_FOUND')
      },
    },
  ]
}
