import { obj, tcol } from './rules'

/** Allowed settings for the skeleton that is shown while a screen loads. */
export const SKELETON_RULE = obj({
  baseColor: tcol({
    tool: 'the placeholder block',
    form: 'The colour of the blocks that stand in for pictures and text',
  }),
  highlightColor: tcol({ tool: 'the moving shine', form: 'The light that moves across the placeholders' }),
})
