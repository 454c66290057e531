import { obj, tcol } from './rules'

/** Allowed settings for the skeleton that is shown while a screen loads. */
export const SKELETON_RULE = obj({
  baseColor: tcol({ tool: 'the placeholder block', form: 'Placeholder blocks for pictures and words' }),
  highlightColor: tcol({ tool: 'the moving shine', form: 'The light that runs over them' }),
})
