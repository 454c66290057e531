import { expect, test } from 'vitest'
import { refusal } from './borders.mjs'

for (const [file, imported, reason] of [
  ['src/theme/looks/bars/tab-bar.ts', '#shared/records', null],
  ['src/theme/looks/bars/tab-bar.ts', 'node:util', null],
  ['src/theme/looks/bars/tab-bar.ts', 'node:fs', 'may not import this package'],
  ['src/main/assistant/gates/tab-policy.ts', 'ws', 'may not import this package'],
  ['src/main/assistant/gates/tab-policy.ts', '../../service/client', 'may import'],
  ['src/shared/records.ts', 'node:crypto', 'may not import this package'],
  ['src/main/stores/access.ts', 'node:fs', null],
  ['src/main/stores/access.ts', '../assistant/design/save-path', 'may import'],
  ['src/renderer/src/pages/build/steps.ts', '../testing/testflight', 'pages may not import each other'],
  ['src/renderer/src/pages/build/steps.ts', '../../../../main/base/log', 'may import'],
] as const) {
  test(`${file} ${reason ? 'may not' : 'may'} import ${imported}`, () => {
    expect(refusal(file, imported)).toEqual(reason && expect.stringContaining(reason))
  })
}
