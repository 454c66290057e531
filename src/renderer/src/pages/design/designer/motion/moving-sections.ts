import { type JsonRecord, own } from '#shared/records'
import type { DesignBlock } from '#shared/theme'

const always = () => true
const plays = ({ autoplay }: JsonRecord) => autoplay === true
const scrolls = ({ autoScroll }: JsonRecord) => autoScroll === true

/** Whether a section moves by itself, by its type and data. */
const MOVES: Readonly<Record<string, (data: JsonRecord) => boolean>> = {
  BannerCarousel: plays,
  ProductCarousel: scrolls,
  CategoryCarousel: scrolls,
  Testimonials: ({ autoScroll }) => autoScroll !== false,
  MarqueeText: always,
  CountdownTimer: always,
  VideoBlock: plays,
}

/** Returns the visible sections with an animation, a video or automatic scrolling. */
export const movingSections = (blocks: readonly DesignBlock[]): DesignBlock[] =>
  blocks.filter(({ type, data, visible }) => visible && own(MOVES, type)?.(data))
