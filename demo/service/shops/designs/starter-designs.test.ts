import { expect, test } from 'vitest'
import { blocksAt, everyPlace } from '../../../../src/main/assistant/design/operations/blocks'
import {
  checkBlockPatch,
  checkHomeHeaderValues,
  checkScreenSettings,
} from '../../../../src/main/assistant/looks/rules/saved-data'
import { FERN_AND_LOOM, HARBOUR_ROAST, OTTERLING, STARTER_STORES } from '../../stores'
import { starterDesigns } from './starter-designs'

test.each([FERN_AND_LOOM, HARBOUR_ROAST, OTTERLING])(
  'the design that store %s comes with is one the app can draw',
  (id) => {
    const store = STARTER_STORES.find((entry) => entry.id === id)
    if (!store) throw new Error('no such store')
    for (const design of starterDesigns(store, 'https://demo.example', Date.now())) {
      const blocks = everyPlace(design).flatMap((place) => blocksAt(design, place))
      for (const { type, data } of blocks) checkBlockPatch(type, data)
      expect(new Set(blocks.map((block) => block.id)).size).toBe(blocks.length)
      const { blocks: _, ...home } = design.screens?.home ?? {}
      checkScreenSettings('home', home)
      checkHomeHeaderValues(home)
    }
  },
)
