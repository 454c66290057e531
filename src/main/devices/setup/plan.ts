import type { SetupPlan } from '#shared/devices'
import type { Exec } from './exec'

/** What a computer lacks for a device, as the merchant reads it, with the steps that bring it. */
export interface Plan {
  finding: SetupPlan
  steps: SetupStep[]
}

export interface SetupStep {
  label: string
  run(context: StepContext): Promise<void>
}

export interface StepContext {
  signal: AbortSignal
  /** Tells the merchant how far things are. */
  log(line: string): void
  exec: Exec
}

type Words = Pick<SetupPlan, 'target' | 'action' | 'title' | 'summary'> & Partial<Pick<SetupPlan, 'items' | 'command'>>

export function planOf({ items = [], command = null, ...words }: Words, steps: SetupStep[] = []): Plan {
  const sizes = items.reduce((sum, { sizeGb }) => sum + sizeGb, 0)
  const totalGb = Math.round(sizes * 10) / 10
  return { finding: { ...words, items, steps: steps.map(({ label }) => label), totalGb, command }, steps }
}

/** A tool's last words after ours. */
export const withReason = (lead: string, tail: string): string => (tail ? `${lead}: ${tail}` : lead)
