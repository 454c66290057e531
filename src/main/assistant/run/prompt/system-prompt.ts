import {
  APP_NAVIGATION_GUIDE,
  ATTACHMENTS_GUIDE,
  NEXT_STEPS_GUIDE,
  REPLY_STYLE_GUIDE,
  STORE_CONNECTION_GUIDE,
} from './app-guide'
import { defaultDesignGuide } from './default-design'
import { DESIGN_CHECKS_GUIDE } from './design-checks'
import { DESIGN_REQUESTS_GUIDE } from './design-conversation'
import { DESIGN_TOOLS_GUIDE } from './design-tools'
import { DESIGN_PREPARATION_GUIDE } from './design-work'
import { ADVANCED_DESIGN_GUIDE } from './richer-design'
import { ASSISTANT_SCOPE_GUIDE, PROMPT_INTRO } from './scope'

const HOW_TO_DESIGN = [
  'How to design:',
  DESIGN_PREPARATION_GUIDE,
  `- ${defaultDesignGuide()}`,
  DESIGN_CHECKS_GUIDE,
  DESIGN_TOOLS_GUIDE,
  DESIGN_REQUESTS_GUIDE,
].join('\n')

/** The assistant's system prompt, identical for every store, language and tab. Messages add the context that varies. */
export const SYSTEM = [
  PROMPT_INTRO,
  ASSISTANT_SCOPE_GUIDE,
  HOW_TO_DESIGN,
  ADVANCED_DESIGN_GUIDE,
  NEXT_STEPS_GUIDE,
  APP_NAVIGATION_GUIDE,
  STORE_CONNECTION_GUIDE,
  ATTACHMENTS_GUIDE,
  REPLY_STYLE_GUIDE,
].join('\n\n')
