import { getOwn } from '#shared/records'
import { HttpError } from '../service/http-error'
import { type Route, RouteResponse } from '../service/router'
import type { Service } from '../service/service'
import { handleEncyclopaediaRequest, renderMagazineArticle, renderSearchResults } from './knowledge'
import { renderPhotoFile, searchMediaCommons } from './photos'
import type { SiteRequest } from './site-request'
import { renderStoreSite } from './store-site'

/** Every host name resolves to this address, which is reserved for documentation. */
const ADDRESSES = ['203.0.113.7']

const SITES: Readonly<Record<string, (request: SiteRequest) => unknown>> = {
  'commons.wikimedia.org': searchMediaCommons,
  'en.wikipedia.org': handleEncyclopaediaRequest,
  'html.duckduckgo.com': renderSearchResults,
  'shopwindow.example': renderMagazineArticle,
}

/** URLs of the Wikimedia APIs, which reject programs that pretend to be a browser. */
const WIKIMEDIA_API = /^[a-z]+\.wiki(?:media|pedia)\.org\/(?:w\/api\.php|api\/)/

/**
 * Simulates a few websites for computers without internet access. `/web/names/<host>` replaces a DNS lookup, and
 * `/web/pages/<host>/<path>` replaces `https://<host>/<path>`. Browsers can open these pages too.
 */
export function simulatedWebRoutes({ origin, stores }: Service): Route[] {
  const findSite = (host = '') => {
    const store = stores.at(host)
    const site = store ? (request: SiteRequest) => renderStoreSite(request, store) : getOwn(SITES, host)
    if (site) return site
    throw new HttpError(404, 'Nobody knows this name.')
  }
  const createPhotoResponse = async (name = '') => {
    const bytes = await renderPhotoFile(name)
    if (!bytes) throw new HttpError(404, 'There is no such picture.')
    return new RouteResponse(bytes, { type: 'image/jpeg', headers: { 'Access-Control-Allow-Origin': '*' } })
  }

  return [
    {
      method: 'GET',
      path: '/web/names/:host',
      run: ({ params }) => {
        findSite(params.host)
        return ADDRESSES
      },
    },
    { method: 'GET', path: '/web/photos/:name', run: ({ params }) => createPhotoResponse(params.name) },
    { method: 'GET', path: '/web/pages/:host/photos/:name', run: ({ params }) => createPhotoResponse(params.name) },
    {
      method: 'GET',
      path: '/web/pages/:host/*',
      run: ({ params, query, headers }) => {
        const { host = '', rest: path = '' } = params
        if (WIKIMEDIA_API.test(`${host}/${path}`) && /^Mozilla/.test(headers['user-agent'] ?? '')) {
          throw new HttpError(403, 'Please say who you are, and whom to write to.')
        }
        return findSite(host)({ path, query, origin })
      },
    },
  ]
}
