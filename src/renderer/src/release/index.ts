export { type AppleKey, keyIdIn, readAppleKey, saveAppleKey } from './apple-key'
export { HealthPanel } from './health-panel'
export { settleStart } from './settle-start'
