import { obj, tcol } from './rules'

/** What is shown while a screen loads. */
export const SKELETON_RULE = obj({
  baseColor: tcol('the placeholder block'),
  highlightColor: tcol('the moving shine'),
})
