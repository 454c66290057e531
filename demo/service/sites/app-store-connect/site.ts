/*
 * Gives the App Store Connect pages their shared paths and menu, so that routes, links and
 * redirects are built from the same constants.
 */
import { createReplacementSite } from '../../pages/layout'

export const APP_STORE_CONNECT_PATH = '/app-store-connect'
export const KEYS = `${APP_STORE_CONNECT_PATH}/access/integrations/api`

export const SITE = createReplacementSite('Apple', {
  name: 'App Store Connect',
  home: `${APP_STORE_CONNECT_PATH}/apps`,
  links: [
    ['Apps', `${APP_STORE_CONNECT_PATH}/apps`],
    ['Users and Access', KEYS],
    ['Business', `${APP_STORE_CONNECT_PATH}/business`],
  ],
})
