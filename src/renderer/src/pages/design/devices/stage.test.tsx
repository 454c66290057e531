import { cleanup, render, screen } from '@testing-library/react'
import { afterEach, expect, test } from 'vitest'
import { Stage } from './stage'

afterEach(cleanup)

for (const [step, stepCount, expected] of [
  [0, 1, '50'],
  [1, 2, '75'],
  [0, 10, '8'],
  [0, 0, null],
] as const) {
  test(`in step ${step + 1} of ${stepCount}, the progress bar shows ${expected ? `${expected}%` : 'no percentage'}`, () => {
    const steps = Array.from({ length: stepCount }, (_, index) => `Step ${index}`)
    render(<Stage title="Setting up…" steps={steps} step={step} log="47% Unpacking" />)
    expect(screen.getByRole('progressbar').getAttribute('aria-valuenow')).toBe(expected)
    expect(screen.getByText('47% Unpacking')).toBeTruthy()
  })
}
