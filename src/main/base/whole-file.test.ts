import { mkdirSync, mkdtempSync, readdirSync, utimesSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { removeOldDrafts } from './whole-file'

test('half-written files of earlier days are removed, and nothing else', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'tsl-'))
  mkdirSync(join(folder, 'below'))
  const names = ['below/a.json.0123abcd.tmp', 'below/fresh.json.0123abcd.tmp', 'below/notes.tmp', 'below/a.json']
  for (const name of names) {
    writeFileSync(join(folder, name), '')
    if (!name.includes('fresh')) utimesSync(join(folder, name), 0, 0)
  }
  await removeOldDrafts(folder)
  expect(readdirSync(join(folder, 'below')).sort()).toEqual(['a.json', 'fresh.json.0123abcd.tmp', 'notes.tmp'])
})
