export { PRIVATE_KEY_HEADER } from './apple-key'
export { HealthPanel } from './health-panel'
export { type KeyFormState, type SavedKey, useKeyForm } from './use-key-form'
