export { PRIVATE_KEY_HEADER } from './apple-key'
export { HealthPanel } from './health-panel'
export { type SavedAppleKey, useAppleKeyForm } from './use-key-form'
