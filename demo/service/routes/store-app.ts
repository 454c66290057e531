/*
 * Answers requests for the files of a built web app and for single icons as SVG. A file request is
 * checked by name and type, looked up in the build folder and read from disk, while an icon is
 * assembled from the JSON data of an icon package. Both handlers turn a miss into a 404. The icon
 * route stands before the wildcard, whose pattern covers its path as well.
 */
import { existsSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import { extname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { IconifyJSON } from '@iconify-json/ion'
import { getOwn } from '#shared/records'
import { HttpError } from '../http-error'
import { type Route, RouteResponse } from '../router'

/**
 * Also decides what may be served: a file with an extension that is not listed here gets a 404,
 * even if it exists.
 */
const MIME_TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.woff2': 'font/woff2',
  '.woff': 'font/woff',
}
/**
 * Allows one optional `assets/` folder and a name with an extension. `assets/index-a1.js` matches;
 * `../x.js` and `assets/a/b.js` do not, so a matching name stays inside the build folder.
 */
const FILE_PATH = /^(assets\/)?[\w-]+(\.[\w-]+)+$/
/**
 * The age is 365 days in seconds. Browsers do not ask again in that time, so changed content needs
 * a new address.
 */
const CACHE_FOREVER = { 'Cache-Control': 'public, max-age=31536000, immutable' }

/**
 * An ES module has no `require` of its own. This one resolves packages from here and caches them,
 * so the JSON of an icon set is parsed once.
 */
const requirePackage = createRequire(import.meta.url)

/** Serves the store's app as a web page under `/preview`, with the icons that designs can use. */
export function storeAppRoutes(): Route[] {
  return [
    {
      method: 'GET',
      path: '/preview',
      // With the slash at the end, relative addresses in the page resolve below `/preview/`. The
      // query is carried over.
      run: ({ query }) => new RouteResponse('', { status: 308, headers: { Location: `/preview/?${query}` } }),
    },
    {
      method: 'GET',
      path: '/preview/icons/:set/:name',
      run: ({ params: { set = '', name = '' } }) => {
        // A name without `.svg` gives false and an unknown icon gives null, so both end in the
        // same 404.
        const icon = name.endsWith('.svg') && readIcon(set, name.slice(0, -4))
        if (!icon) throw new HttpError(404, 'There is no such icon.', 'ICON_NOT_FOUND')
        return new RouteResponse(icon, { type: 'image/svg+xml', headers: CACHE_FOREVER })
      },
    },
    {
      method: 'GET',
      path: '/preview/*',
      run: async ({ params }) => {
        // A request for `/preview/` has an empty rest and gets the start page.
        const name = params.rest || 'index.html'
        const file = join(findBuiltFolder(), name)
        const type = MIME_TYPES[extname(name)]
        // The disk is consulted last, after the type and the form of the name have passed.
        if (!type || !FILE_PATH.test(name) || !existsSync(file)) {
          throw new HttpError(404, 'There is nothing at this address. Is the store app built?')
        }
        // Files outside `assets/`, such as `index.html`, get no cache header, so that a new build
        // can be noticed.
        return new RouteResponse(await readFile(file), {
          type,
          ...(name.startsWith('assets/') && { headers: CACHE_FOREVER }),
        })
      },
    },
  ]
}

/** Returns the folder of the built store app: next to the built demo, or in `out` for tests, which run from source. */
function findBuiltFolder(): string {
  const adjacentFolder = fileURLToPath(new URL('store-app', import.meta.url))
  // Looks for the page itself, so an empty folder does not count. If neither place has a build,
  // the second path is still returned and the route answers 404.
  return existsSync(join(adjacentFolder, 'index.html'))
    ? adjacentFolder
    : fileURLToPath(new URL('../../../out/store-app', import.meta.url))
}

/** Icon sets that sections can use, with the names of their packages. */
const ICON_SETS = { ionicons: 'ion', lucide: 'lucide' }

function readIcon(set: string, name: string): string | null {
  // The set is looked up instead of being put into the package name directly, so a request can
  // load just the packages listed above.
  const packageName = getOwn(ICON_SETS, set)
  if (!packageName) return null
  const { icons, width: defaultWidth } = requirePackage(`@iconify-json/${packageName}/icons.json`) as IconifyJSON
  const icon = getOwn(icons, name)
  if (!icon) return null
  // An icon's own width wins over that of its set. It serves as the height too, so a width of 512
  // gives the view box `0 0 512 512`.
  const { body, width = defaultWidth } = icon
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${width}">${body}</svg>`
}
