import type { SetupPlan } from '#shared/devices'
import type { Exec } from './exec'

/** The setup of a device on this computer: its description for the merchant, and the steps to run. */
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
  /** Shows the merchant a line of progress. */
  log(line: string): void
  exec: Exec
}

type Description = Pick<SetupPlan, 'target' | 'action' | 'title' | 'summary'> &
  Partial<Pick<SetupPlan, 'items' | 'command'>>

export function planOf({ items = [], command = null, ...description }: Description, steps: SetupStep[] = []): Plan {
  const sizes = items.reduce((sum, { sizeGb }) => sum + sizeGb, 0)
  const totalGb = Math.round(sizes * 10) / 10
  return { finding: { ...description, items, steps: steps.map(({ label }) => label), totalGb, command }, steps }
}

/** Appends a tool's own error message to ours. */
export const withReason = (intro: string, tail: string): string => (tail ? `${intro}: ${tail}` : intro)
