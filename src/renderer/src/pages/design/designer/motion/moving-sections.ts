import { type JsonRecord, own } from '#shared/records'
import type { DesignBlock } from '#shared/theme'

const always = () => true
const plays = ({ autoplay }: JsonRecord) => autoplay === true
const scrolls = ({ autoScroll }: JsonRecord) => autoScroll === true

/** The types of sections that can move by themselves, and whether one does. */
const MOVES: Readonly<Record<string, (data: JsonRecord) => boolean>> = {
  BannerCarousel: plays,
  ProductCarousel: scrolls,
  CategoryCarousel: scrolls,
  Testimonials: ({ autoScroll }) => autoScroll !== false,
  MarqueeText: always,
  CountdownTimer: always,
  VideoBlock: plays,
}

/** The sections in which customers see something move without a touch. */
export const movingSections = (blocks: readonly DesignBlock[]): DesignBlock[] =>
  blocks.filter(({ type, data, visible }) => visible && own(MOVES, type)?.(data))
