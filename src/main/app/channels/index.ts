import { accountRequests } from './account'
import { appRequests } from './app'
import { assistantRequests } from './assistant'
import { designRequests } from './design'
import { deviceRequests, deviceSetupRequests } from './devices'
import { fileRequests } from './files'
import { previewRequests } from './preview'
import { screenshotRequests } from './screenshots'

/** All that the window can ask for, and the answers. Making them starts what some of them need, so it happens once. */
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
