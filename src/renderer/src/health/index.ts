export { type AppleKey, KEY_BEGINS, keyIdIn, readAppleKey, saveAppleKey } from './apple-key'
export { HealthPanel } from './health-panel'
