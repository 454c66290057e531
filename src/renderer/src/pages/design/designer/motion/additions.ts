import { message, type TranslatableMessage } from '#i18n/translate'
import { getUrlFileName } from '#shared/parse-url'
import { type JsonRecord, nonEmptyStringOrNull, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { describeIcon, getFestiveBand, getFestiveIcons } from './festive-band'

/** An animation, a video or a picture that was added to the app. */
export interface Addition {
  id: string
  group: 'header' | 'animation' | 'picture' | 'video'
  label: TranslatableMessage
  /** The title of the festive top bar or the name of a drawing; otherwise empty. */
  detail: string
  /** The link of a picture or a video. */
  url?: string
  /** Describes the addition in a message to the assistant, in English, such as "the festive top bar". */
  about: string
}

/** Returns the animations, videos and pictures that were added to the app. */
export function additions(design: JsonRecord): Addition[] {
  const festive = getFestiveBand(design)
  const festiveAdditions = festive ? getFestiveAdditions(festive) : []
  const background = getBackgroundAddition(recordOrEmpty(design.background))
  return [...festiveAdditions, background].filter((addition) => addition !== null)
}

/** Returns the last 28 characters of a file name: long names usually differ at the end. */
export const fileName = (link: string) => getUrlFileName(link).slice(-28)

/** Returns the festive top bar with its icons, video and picture; null for each that is missing. */
function getFestiveAdditions(festive: JsonRecord): (Addition | null)[] {
  const { title, preset, backgroundVideo, backgroundImage } = festive
  return [
    {
      id: 'festive',
      group: 'header',
      label: message('Festive top bar'),
      detail: [title, preset].filter(nonEmptyStringOrNull).join(' · '),
      about: 'the festive top bar',
    },
    ...getFestiveIcons(festive).map(getIconAddition),
    createLinkedAddition(backgroundVideo, {
      id: 'festive-video',
      group: 'video',
      label: message('Header video'),
      about: 'the video behind the festive top bar',
    }),
    createLinkedAddition(backgroundImage, {
      id: 'festive-image',
      group: 'picture',
      label: message('Header picture'),
      about: 'the picture behind the festive top bar',
    }),
  ]
}

function getIconAddition(icon: JsonRecord, index: number): Addition | null {
  const details = describeIcon(icon)
  if (!details) return null
  const { group, label, drawing = '', image } = details
  const about = `icon ${index + 1} of the festive top bar`
  return { id: `icon-${index}`, group, label, detail: drawing, ...(image && { url: image }), about }
}

function getBackgroundAddition({ type, uri }: JsonRecord): Addition | null {
  if (!['image', 'gif', 'video'].includes(stringOrEmpty(type))) return null
  const isVideo = type === 'video' || /\.(?:mp4|mov|webm)(?:\?|$)/i.test(stringOrEmpty(uri))
  return createLinkedAddition(uri, {
    id: 'app-background',
    group: isVideo ? 'video' : 'picture',
    label: isVideo ? message('App background video') : message('App background'),
    about: 'the background of the app',
  })
}

/** Returns the addition with its link; null if the link is missing. */
function createLinkedAddition(link: unknown, addition: Omit<Addition, 'detail'>): Addition | null {
  const url = nonEmptyStringOrNull(link)
  return url === null ? null : { ...addition, detail: '', url }
}
