import { aboutMyAppIntents } from './about-my-app'
import { aboutUsIntents } from './about-us'
import { addressIntents } from './addresses'
import { announcementIntents } from './announcements'
import { appDiscountIntents } from './app-discounts'
import { artworkIntents, showcaseIntents } from './artwork'
import { bannerLinkIntents } from './banner-link'
import { bannerPaceIntents } from './banner-pace'
import { barIntents } from './bars'
import { cardDetailIntents } from './card-details'
import { cardIntents } from './cards'
import { colouredBarIntents } from './coloured-bars'
import { colourIntents } from './colours'
import { cornerIntents } from './corners'
import { countdownIntents } from './countdown'
import { howItStandsIntents } from './current-state'
import { designerIntents } from './designer'
import { detailIntents } from './details'
import { everydayIntents } from './everyday'
import { fewerSectionsIntents } from './fewer-sections'
import { fixIntents } from './fixes'
import { fontWeightIntents } from './font-weights'
import { glossaryIntents } from './glossary'
import { goingLiveIntents } from './going-live'
import { goodsIntents } from './goods'
import { helpIntents } from './help'
import type { Intent } from './intent'
import { libraryIntents } from './library'
import { marketingIntents } from './marketing'
import { motionIntents } from './motion'
import { movingTextIntents } from './moving-text'
import { occasionOverIntents } from './occasion-over'
import { oneSectionIntents } from './one-section'
import { ownWordsIntents } from './own-words'
import { pagePartIntents } from './page-parts'
import { pageIntents } from './pages'
import { partColourIntents } from './part-colours'
import { phoneIntents } from './phone'
import { bannerPictureIntents, ownPictureIntents, pictureIntents } from './pictures'
import { productPageIntents } from './product-page'
import { productSectionIntents } from './product-sections'
import { releaseIntents } from './release'
import { researchIntents } from './research'
import { reviewIntents } from './reviews'
import { screenIntents } from './screens'
import { sectionPlaceIntents } from './section-places'
import { sectionIntents } from './sections'
import { shopFactIntents } from './shop-facts'
import { signingIntents } from './signing'
import { sizeIntents } from './sizes'
import { storeScreenshotIntents } from './store-screenshots'
import { storeIntents } from './stores'
import { suggestedIntents } from './suggestions'
import { tabIntents } from './tabs'
import { wholeLookIntents } from './whole-looks'
import { wordIntents } from './words'

/**
 * Intents that do no harm if they are matched by mistake: they only answer, or change the design, which Undo reverts.
 */
export const HARMLESS_INTENTS: readonly Intent[] = [
  ...everydayIntents,
  ...colourIntents,
  ...barIntents,
  ...tabIntents,
  ...partColourIntents,
  ...sizeIntents,
  ...cornerIntents,
  ...sectionPlaceIntents,
  ...sectionIntents,
  ...fewerSectionsIntents,
  ...oneSectionIntents,
  ...bannerLinkIntents,
  ...bannerPaceIntents,
  ...movingTextIntents,
  ...colouredBarIntents,
  ...countdownIntents,
  ...productSectionIntents,
  ...goodsIntents,
  ...ownWordsIntents,
  ...aboutUsIntents,
  ...ownPictureIntents,
  ...bannerPictureIntents,
  ...reviewIntents,
  // Must come after the intents that move sections: an existing section has to be moved, not added again.
  ...shopFactIntents,
  ...announcementIntents,
  ...occasionOverIntents,
  ...detailIntents,
  ...cardIntents,
  ...cardDetailIntents,
  ...motionIntents,
  ...wordIntents,
  ...fontWeightIntents,
  ...screenIntents,
  ...pagePartIntents,
  ...productPageIntents,
  ...pageIntents,
  ...wholeLookIntents,
  ...libraryIntents,
  ...artworkIntents,
  ...showcaseIntents,
  ...researchIntents,
  ...appDiscountIntents,
  ...marketingIntents,
  ...suggestedIntents,
  ...designerIntents,
  ...fixIntents,
  ...aboutMyAppIntents,
  ...howItStandsIntents,
  ...addressIntents,
]

/** All intents of the demo's assistant. There is a file for each subject. */
export const INTENTS: readonly Intent[] = [
  ...HARMLESS_INTENTS,
  ...phoneIntents,
  ...pictureIntents,
  ...storeScreenshotIntents,
  ...storeIntents,
  ...releaseIntents,
  ...signingIntents,
  ...goingLiveIntents,
  ...glossaryIntents,
  ...helpIntents,
]
