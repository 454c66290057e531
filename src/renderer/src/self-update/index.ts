// The cards of the Settings page are not exported here, since everything in this file is loaded before the first
// screen.
export { AutoUpdateOption } from './auto-update-option'
export { UpdateButton } from './update-button'
export { UpdateRequired } from './update-required'
export { useUpdates } from './use-updates'
