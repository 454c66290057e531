import type { Answers } from './answer'
import { barAnswers } from './bars'
import { colourAnswers } from './colours'
import { elsewhereAnswers } from './elsewhere'
import { helpAnswers } from './help'
import { homeAnswers } from './home'
import { lookAnswers } from './looks'
import { productAnswers } from './products'
import { releaseAnswers } from './release'
import { sellingAnswers } from './selling'
import { wordAnswers } from './words'

/** All answers, keyed by the question in `ways`. */
export const ANSWERS: Answers = {
  ...colourAnswers,
  ...barAnswers,
  ...homeAnswers,
  ...wordAnswers,
  ...productAnswers,
  ...lookAnswers,
  ...releaseAnswers,
  ...sellingAnswers,
  ...helpAnswers,
  ...elsewhereAnswers,
}
