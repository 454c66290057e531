import { registerAccount } from './account'
import { registerApp } from './app'
import { registerAssistant } from './assistant'
import { registerDesign } from './design'
import { registerDeviceSetup, registerDevices } from './devices'
import { registerFiles } from './files'
import { registerPreview } from './preview'
import { registerScreenshots } from './screenshots'

/** Every group of requests that the window can make has a file of its own here. */
export function registerChannels(): void {
  registerApp()
  registerAccount()
  registerDesign()
  registerFiles()
  registerPreview()
  registerScreenshots()
  registerDevices()
  registerDeviceSetup()
  registerAssistant()
}
