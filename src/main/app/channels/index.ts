import { accountRequests } from './account'
import { appRequests } from './app'
import { assistantRequests } from './assistant'
import { designRequests } from './design'
import { deviceRequests, deviceSetupRequests } from './devices'
import { fileRequests } from './files'
import { previewRequests } from './preview'
import { screenshotRequests } from './screenshots'

/** Creates the handlers for all requests from the window. Call this only once, since some of them add listeners. */
export const requestHandlers = () => [
  ...appRequests(),
  ...accountRequests(),
  ...designRequests(),
  ...fileRequests(),
  ...previewRequests(),
  ...screenshotRequests(),
  ...deviceRequests(),
  ...deviceSetupRequests(),
  ...assistantRequests(),
]
