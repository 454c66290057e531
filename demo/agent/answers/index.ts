import type { AnswersByQuestion } from './answer'
import { barAnswers } from './bars'
import { colourAnswers } from './colours'
import { externalAnswers } from './elsewhere'
import { helpAnswers } from './help'
import { homeAnswers } from './home'
import { styleAnswers } from './looks'
import { productAnswers } from './products'
import { releaseAnswers } from './release'
import { marketingAnswers } from './selling'
import { textAnswers } from './words'

/** All answers, keyed by the question in `ways`. */
export const ANSWERS: AnswersByQuestion = {
  ...colourAnswers,
  ...barAnswers,
  ...homeAnswers,
  ...textAnswers,
  ...productAnswers,
  ...styleAnswers,
  ...releaseAnswers,
  ...marketingAnswers,
  ...helpAnswers,
  ...externalAnswers,
}
