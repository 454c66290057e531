import type { ReactNode } from 'react'
import { AnnouncementBar } from './announcement-bar'
import { BannerCarousel } from './banner-carousel'
import { CategoryDeals } from './category-deals'
import { CategoryGrid } from './category-grid'
import { CategorySections } from './category-sections'
import { CountdownTimer } from './countdown-timer'
import { FAQBlock } from './faq-block'
import { ImageBanner } from './image-banner'
import { InfoStrip } from './info-strip'
import { LayoutBlock } from './layout-block'
import { MarqueeText } from './marquee-text'
import { MultiBanner } from './multi-banner'
import { CategoryCarousel, HandpickedProducts, PriceBandRows, ProductCarousel, ProductGrid } from './products'
import type { SectionProps } from './section-context'
import { ShoppableVideo } from './shoppable-video'
import { SocialMediaBlock } from './social-media-block'
import { SocialProof } from './social-proof'
import { Divider, Spacer } from './spacing'
import { SponsorBanner } from './sponsor-banner'
import { Testimonials } from './testimonials'
import { TextBlock } from './text-block'
import { TextImageBlock } from './text-image-block'
import { VideoBlock } from './video-block'

/** The component for each section type. Three of the types also have an older name. */
export const SECTIONS: Readonly<Record<string, (props: SectionProps) => ReactNode>> = {
  BannerCarousel,
  CategoryGrid,
  CustomCategoryGrid: CategoryGrid,
  ProductCarousel,
  CategoryCarousel,
  ProductGrid,
  CustomProductGrid: ProductGrid,
  Spacer,
  Divider,
  CountdownTimer,
  Testimonials,
  AnnouncementBar,
  VideoBlock,
  ShoppableVideo,
  HandpickedProducts,
  MultiBanner,
  InfoStrip,
  MarqueeText,
  TextImageBlock,
  SocialProof,
  FAQBlock,
  SocialMediaBlock,
  TextBlock,
  ImageBanner,
  BannerBlock: ImageBanner,
  CategorySections,
  SponsorBanner,
  PriceBandRows,
  CategoryDeals,
  LayoutBlock,
}
