import { getOwn, type JsonRecord } from '#shared/records'
import type { DesignBlock } from '#shared/theme'

const isAlwaysMoving = () => true
const hasAutoplay = ({ autoplay }: JsonRecord) => autoplay === true
const hasAutoScroll = ({ autoScroll }: JsonRecord) => autoScroll === true

/** Functions that return whether a section has an animation, a video or automatic scrolling, keyed by section type. */
const IS_MOVING_BY_TYPE: Readonly<Record<string, (data: JsonRecord) => boolean>> = {
  BannerCarousel: hasAutoplay,
  ProductCarousel: hasAutoScroll,
  CategoryCarousel: hasAutoScroll,
  Testimonials: ({ autoScroll }) => autoScroll !== false,
  MarqueeText: isAlwaysMoving,
  CountdownTimer: isAlwaysMoving,
  VideoBlock: hasAutoplay,
}

/** Returns the visible sections with an animation, a video or automatic scrolling. */
export const findAnimatedSections = (blocks: readonly DesignBlock[]): DesignBlock[] =>
  blocks.filter(({ type, data, visible }) => visible && getOwn(IS_MOVING_BY_TYPE, type)?.(data))
