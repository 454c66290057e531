import { expect, test } from 'vitest'
import { blocksAt, everyPlace } from '../../../../src/main/assistant/design/operations/blocks'
import {
  checkBlockPatch,
  checkHomeHeaderValues,
  checkScreenSettings,
} from '../../../../src/main/assistant/looks/rules/saved-data'
import { STARTER_STORES, type Store } from '../../stores'
import { starterDesigns } from './starter-designs'

const added = { ...(STARTER_STORES[0] as Store), storeName: 'A new store', catalog: 'samples' as const }

test.each([...STARTER_STORES, added])('the design that $storeName comes with is one the app can draw', (store) => {
  for (const design of starterDesigns(store, 'https://demo.example', Date.now())) {
    const blocks = everyPlace(design).flatMap((place) => blocksAt(design, place))
    for (const { type, data } of blocks) checkBlockPatch(type, data)
    expect(new Set(blocks.map((block) => block.id)).size).toBe(blocks.length)
    const { blocks: _, ...home } = design.screens?.home ?? {}
    checkScreenSettings('home', home)
    checkHomeHeaderValues(home)
  }
})
