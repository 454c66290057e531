import { cleanup, render, screen } from '@testing-library/react'
import { afterEach, expect, test } from 'vitest'
import type { DeviceSetupPlan } from '#shared/devices'
import { installFakeTessly } from '../../../fake-core/fake-tessly'
import { DeviceView } from './device-view'

afterEach(cleanup)

test.each<[Partial<DeviceSetupPlan>, buttons: string[]]>([
  [{ action: 'install', totalGb: 3.5 }, ['Set up (3.5 GB download)']],
  [{ action: 'install' }, ['Set up (<1 GB download)']],
  [{ action: 'select-xcode', command: 'sudo xcode-select -s /Applications/Xcode.app' }, ['Open', 'Check again']],
  [{ action: 'unsupported' }, []],
])('for a computer that lacks software, the plan %j offers the buttons %j', async (plan, buttons) => {
  installFakeTessly({
    'emulator:plan': (target) => ({
      target,
      action: 'install',
      title: 'Set up',
      summary: '',
      items: [],
      steps: [],
      totalGb: 0,
      command: null,
      ...plan,
    }),
    'emulator:devices': () => [],
  })
  render(<DeviceView target="android" spot={null} />)
  await screen.findByRole('heading', { name: 'Set up' })
  expect(screen.queryAllByRole('button').map((button) => button.textContent)).toEqual(buttons)
  if (plan.command) expect(screen.getByText(plan.command)).toBeTruthy()
})
