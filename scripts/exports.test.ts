import { expect, test } from 'vitest'
import { findExportFaults } from './exports.mjs'

test('reports exports that are unused, or used only by tests', () => {
  const files = new Map([
    ['src/shared/sizes.ts', 'export const KB = 1\nexport type Size = number\nexport function toText() {}\n'],
    ['src/files.ts', 'export const save = 1\nexport const drop = 2\nexport const find = 3\n'],
    ['src/late.ts', 'export const open = 1\nexport const shut = 2\n'],
    ['src/parts/row.ts', 'export const Row = 1\nexport const Cell = 2\n'],
    ['src/parts/index.ts', "export { Cell, Row } from './row'\n"],
    ['src/whole.ts', 'export const anything = 1\n'],
    ['src/tried.ts', 'export const dead = 1\nexport const inner = 2\nexport const outer = () => inner\n'],
    ['src/tried.test.ts', "import { dead, inner } from './tried'\n"],
    [
      'src/main.ts',
      `import { KB, type Size as Bytes } from '#shared/sizes'
import * as files from './files'
import { Row } from './parts'
import { outer } from './tried'
import * as whole from './whole'

const { open: openLate } = await import('./late')
start(KB, files.save, files.find, whole)`,
    ],
  ])
  expect(findExportFaults(files)).toEqual([
    'src/shared/sizes.ts: toText is exported, but not used in any other file',
    'src/files.ts: drop is exported, but not used in any other file',
    'src/late.ts: shut is exported, but not used in any other file',
    'src/parts/index.ts: Cell is exported, but not used in any other file',
    'src/tried.ts: dead is only used by tests',
  ])
})
