import { standInSite } from '../../pages/layout'

export const HOME = '/app-store-connect'
export const KEYS = `${HOME}/access/integrations/api`

export const SITE = standInSite('Apple', {
  name: 'App Store Connect',
  home: `${HOME}/apps`,
  links: [
    ['Apps', `${HOME}/apps`],
    ['Users and Access', KEYS],
    ['Business', `${HOME}/business`],
  ],
})
