import { getStoredValue, setStoredValue } from '../storage'

const ONBOARDED_KEY = 'tsl_ai_onboarded'

/** Whether the merchant has completed the onboarding once. */
export function onboarded(): boolean {
  return getStoredValue(ONBOARDED_KEY) === '1'
}

export function markOnboarded(): void {
  setStoredValue(ONBOARDED_KEY, '1')
}
