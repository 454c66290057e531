import { barWays } from './bars'
import { colourWays } from './colours'
import { elsewhereWays } from './elsewhere'
import { helpWays } from './help'
import { homeWays } from './home'
import { lookWays } from './looks'
import { partWays } from './parts'
import { productWays } from './products'
import { releaseWays } from './release'
import { sellingWays } from './selling'
import type { Ways } from './ways'
import { wordWays } from './words'

/** All ways to say something that the assistant knows; each family has a file. */
export const WAYS: readonly Ways[] = [
  colourWays,
  partWays,
  barWays,
  homeWays,
  wordWays,
  productWays,
  lookWays,
  releaseWays,
  sellingWays,
  helpWays,
  elsewhereWays,
]
