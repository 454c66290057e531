import { obj, tcol } from './rules'

/** Allowed settings for the skeleton that is shown while a screen loads. */
export const SKELETON_RULE = obj({
  baseColor: tcol({
    tool: 'the placeholder block',
    form: 'The colour of the blocks shown while images and text load',
  }),
  highlightColor: tcol({ tool: 'the moving shine', form: 'The colour of the light that moves across the blocks' }),
})
