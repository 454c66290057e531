// The cards of the Settings page are imported from their own files, since everything here is loaded before the first
// screen.
export { AutoUpdateOption } from './auto-update-option'
export { UpdateButton } from './update-button'
export { UpdateRequired } from './update-required'
export { useUpdates } from './use-updates'
