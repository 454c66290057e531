import { expect, test } from 'vitest'
import { unusedExports } from './exports.mjs'

test('an export that no other file takes is named, however the others are taken', () => {
  const files = new Map([
    ['src/shared/sizes.ts', 'export const KB = 1\nexport type Size = number\nexport function toText() {}\n'],
    ['src/files.ts', 'export const save = 1\nexport const drop = 2\nexport const find = 3\n'],
    ['src/late.ts', 'export const open = 1\nexport const shut = 2\n'],
    ['src/parts/row.ts', 'export const Row = 1\nexport const Cell = 2\n'],
    ['src/parts/index.ts', "export { Cell, Row } from './row'\n"],
    ['src/whole.ts', 'export const anything = 1\n'],
    [
      'src/main.ts',
      `import { KB, type Size as Bytes } from '#shared/sizes'
import * as files from './files'
import { Row } from './parts'
import * as whole from './whole'

const { open: openLate } = await import('./late')
start(KB, files.save, files.find, whole)`,
    ],
  ])
  expect(unusedExports(files)).toEqual([
    'src/shared/sizes.ts: toText',
    'src/files.ts: drop',
    'src/late.ts: shut',
    'src/parts/index.ts: Cell',
  ])
})
