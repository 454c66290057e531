import { readStored, writeStored } from '../storage'

const ONBOARDED_KEY = 'tsl_ai_onboarded'

/** Whether the merchant has completed the onboarding once. */
export function onboarded(): boolean {
  return readStored(ONBOARDED_KEY) === '1'
}

export function markOnboarded(): void {
  writeStored(ONBOARDED_KEY, '1')
}
