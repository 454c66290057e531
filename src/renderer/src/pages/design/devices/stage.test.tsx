import { cleanup, render, screen } from '@testing-library/react'
import { afterEach, expect, test } from 'vitest'
import { Stage } from './stage'

afterEach(cleanup)

const steps = ['Download the emulator', 'Create a virtual device']
for (const [log, percent, text] of [
  ['[=======      ] 47% Downloading emulator...', '47', '47% Downloading emulator...'],
  ['Unpacking the emulator', null, 'Unpacking the emulator'],
] as const) {
  test(`the progress bar shows ${percent ? `${percent}%` : 'no percentage'} for the log line “${log}”`, () => {
    render(<Stage title="Setting up…" steps={steps} step={0} log={log} />)
    expect(screen.getByText(text)).toBeTruthy()
    expect(screen.getByRole('progressbar').getAttribute('aria-valuenow')).toBe(percent)
  })
}
