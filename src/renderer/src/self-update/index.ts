// The cards of the Settings page are taken from their files: whatever stands here is loaded before the first screen.
export { AutoUpdateOption } from './auto-update-option'
export { UpdateButton } from './update-button'
export { UpdateRequired } from './update-required'
export { useUpdates } from './use-updates'
