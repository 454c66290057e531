import { createAccountHandlers } from './account'
import { createAppHandlers } from './app'
import { createAssistantHandlers } from './assistant'
import { createDesignHandlers } from './design'
import { createDeviceHandlers, createDeviceSetupHandlers } from './devices'
import { createFileHandlers } from './files'
import { createPreviewHandlers } from './preview'
import { createScreenshotHandlers } from './screenshots'

/** Creates the handlers for all requests from the window. Call this only once, since some of them add listeners. */
export const createRequestHandlers = () => [
  ...createAppHandlers(),
  ...createAccountHandlers(),
  ...createDesignHandlers(),
  ...createFileHandlers(),
  ...createPreviewHandlers(),
  ...createScreenshotHandlers(),
  ...createDeviceHandlers(),
  ...createDeviceSetupHandlers(),
  ...createAssistantHandlers(),
]
