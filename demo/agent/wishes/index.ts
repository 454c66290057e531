import { colourWishes } from './colours'
import { everydayWishes } from './everyday'
import { sectionWishes } from './sections'
import { tabWishes } from './tabs'
import type { Wish } from './wish'

/** All that the demo's assistant understands; each family of wishes has a file. */
export const WISHES: readonly Wish[] = [...everydayWishes, ...colourWishes, ...sectionWishes, ...tabWishes]
