import { obj, tcol } from './rules'

/** Allowed settings for the skeleton that is shown while a screen loads. */
export const SKELETON_RULE = obj({
  baseColor: tcol('the placeholder block'),
  highlightColor: tcol('the moving shine'),
})
