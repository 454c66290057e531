import { ATTACHMENTS, CONNECTING, PLACES, POSSIBILITIES, REPLIES } from './app-guide'
import { defaultDesignGuide } from './default-design'
import { DESIGN_CHECKS } from './design-checks'
import { DESIGN_CONVERSATION } from './design-conversation'
import { DESIGN_TOOLS_GUIDE } from './design-tools'
import { DESIGN_WORK } from './design-work'
import { RICHER_DESIGN } from './richer-design'
import { PROMPT_INTRO, SCOPE } from './scope'

const HOW_TO_DESIGN = [
  'How to design:',
  DESIGN_WORK,
  `- ${defaultDesignGuide()}`,
  DESIGN_CHECKS,
  DESIGN_TOOLS_GUIDE,
  DESIGN_CONVERSATION,
].join('\n')

/** The assistant's system prompt, identical for every store, language and tab. Messages add the context that varies. */
export const SYSTEM_PROMPT = [
  PROMPT_INTRO,
  SCOPE,
  HOW_TO_DESIGN,
  RICHER_DESIGN,
  POSSIBILITIES,
  PLACES,
  CONNECTING,
  ATTACHMENTS,
  REPLIES,
].join('\n\n')
