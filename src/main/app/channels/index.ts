import { accountHandlers } from './account'
import { appHandlers } from './app'
import { assistantHandlers } from './assistant'
import { designHandlers } from './design'
import { deviceHandlers, deviceSetupHandlers } from './devices'
import { fileHandlers } from './files'
import { previewHandlers } from './preview'
import { screenshotHandlers } from './screenshots'

/** Creates the handlers for all requests from the window. Call this only once, since some of them add listeners. */
export const requestHandlers = () => [
  ...appHandlers(),
  ...accountHandlers(),
  ...designHandlers(),
  ...fileHandlers(),
  ...previewHandlers(),
  ...screenshotHandlers(),
  ...deviceHandlers(),
  ...deviceSetupHandlers(),
  ...assistantHandlers(),
]
