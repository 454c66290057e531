import type { CSSProperties } from 'react'
import type { JsonRecord } from '../../../src/shared/records'
import { keptReadable } from './palette'
import { choiceOf, colorOf, numberOf, recordAt, recordOf, rowOf, textOf, weightOf } from './settings'
import { rem } from './typography'

export const CARD_LAYOUTS = ['classic', 'minimal', 'bold', 'horizontal', 'overlay'] as const
export type CardLayout = (typeof CARD_LAYOUTS)[number]

const FIELDS = ['price', 'badge', 'rating', 'addButton', 'quantity', 'variations'] as const
const WORDS = [
  'title',
  'price',
  'salePrice',
  'regularPrice',
  'discountBadge',
  'rating',
  'label',
  'description',
] as const
const CASES = { upper: 'uppercase', lower: 'lowercase', title: 'capitalize', none: 'none' } as const
const SHADOWS = { soft: '0 6px 18px rgb(20 20 30 / 8%)', strong: '0 10px 28px rgb(20 20 30 / 18%)' }
const ADD_ICONS: Record<string, string> = {
  plus: 'add',
  'plus-circle': 'add-circle-outline',
  'bag-add': 'bag-add-outline',
  'bag-add-solid': 'bag-add',
  bag: 'bag-outline',
  cart: 'cart-outline',
  'cart-solid': 'cart',
  basket: 'basket-outline',
  sparkles: 'sparkles-outline',
  arrow: 'arrow-forward',
}

type CardWord = (typeof WORDS)[number]

/** How product cards look, read once for a design. */
export interface CardLook {
  layout: CardLayout
  columns: number
  style: CSSProperties
  imageFit: 'cover' | 'contain' | 'fill' | 'scale-down'
  aspectRatio: number
  shows: (field: (typeof FIELDS)[number]) => boolean
  word: (name: CardWord) => { hidden: boolean; lines?: number; style: CSSProperties; settings: JsonRecord }
  badge: (kind: 'sale' | 'offer' | 'outOfStock') => {
    hidden: boolean
    right: boolean
    text: string
    style: CSSProperties
  }
  addButton: { corner: boolean; icon: string; label: string; position: string; style: CSSProperties }
  button: JsonRecord
  wishlist: { hidden: boolean; style: CSSProperties; position: string; active?: string }
  entrance?: string
  press?: string
  stagger: number
}

export function cardLook(saved: unknown): CardLook {
  const cards = recordOf(saved)
  const fields = recordOf(cards.showFields)
  const animation = recordOf(cards.animation)
  const wishlist = recordOf(cards.wishlist)
  const add = recordOf(cards.addButton)
  const fill = colorOf(add.fill)
  const scale = numberOf(cards.textScale, 0.7, 1.3) ?? 1
  return {
    layout: choiceOf(cards.layout, CARD_LAYOUTS) ?? 'classic',
    columns: Math.round(numberOf(cards.columns, 1, 4) ?? 2),
    style: {
      borderRadius: numberOf(cards.radius, 0, 40),
      borderWidth: numberOf(cards.borderWidth, 0, 6),
      borderColor: colorOf(cards.borderColor),
      backgroundColor: colorOf(cards.backgroundColor),
      boxShadow: cards.shadow === true ? SHADOWS.soft : rowOf(SHADOWS, cards.shadow),
      '--card-scale': scale,
    } as CSSProperties,
    imageFit: choiceOf(cards.imageFit, ['cover', 'contain', 'fill', 'scale-down']) ?? 'cover',
    aspectRatio: numberOf(cards.aspectRatio, 0.5, 2) ?? 1,
    shows: (field) => fields[field] !== false,
    word(name) {
      const word = recordOf(cards[name])
      return {
        settings: word,
        hidden: word.show === false,
        lines: numberOf(word.lines, 1, 3),
        style: {
          color: colorOf(word.color),
          fontSize: rem(numberOf(word.size, 8, 24)),
          fontWeight: weightOf(word.weight),
          letterSpacing: numberOf(word.letterSpacing, -1, 4),
          textTransform: rowOf(CASES, word.case),
          textAlign: choiceOf(word.align, ['left', 'center', 'right']),
        },
      }
    },
    badge(kind) {
      const badge = recordAt(cards, 'badges', kind)
      const background = colorOf(badge.background)
      return {
        hidden: badge.show === false,
        right: badge.position === 'top-right',
        text: textOf(badge.text),
        style: {
          backgroundColor: background,
          color: keptReadable(colorOf(badge.color), background, 4.5),
          borderRadius: numberOf(badge.radius, 0, 20),
        },
      }
    },
    addButton: {
      corner: cards.addButton === 'icon' || (cards.addButton !== 'full' && add.mode !== 'full' && 'addButton' in cards),
      icon: rowOf(ADD_ICONS, add.icon) ?? 'add',
      label: textOf(add.label),
      position: textOf(add.position) || 'image-bottom-right',
      style: {
        height: numberOf(add.size, 20, 48),
        minWidth: numberOf(add.size, 20, 48),
        borderRadius: add.shape === 'rounded' ? 10 : undefined,
        borderWidth: numberOf(add.borderWidth, 0, 3),
        borderColor: colorOf(add.border),
        backgroundColor: fill,
        color: keptReadable(colorOf(add.iconColor), fill),
      },
    },
    button: { style: cards.buttonStyle, ...recordOf(cards.button), backgroundColor: recordOf(cards.button).background },
    wishlist: {
      hidden: wishlist.show === false,
      position: textOf(wishlist.position) || 'top-right',
      active: colorOf(wishlist.activeColor),
      style: {
        width: numberOf(wishlist.size, 24, 44),
        height: numberOf(wishlist.size, 24, 44),
        backgroundColor: wishlist.shape === 'none' ? 'transparent' : colorOf(wishlist.background),
        borderRadius: wishlist.shape === 'rounded' ? 10 : undefined,
        color: colorOf(wishlist.iconColor),
      },
    },
    entrance: choiceOf(animation.entrance, ['fade', 'fade-up', 'zoom', 'slide-left']),
    press: choiceOf(animation.press, ['scale', 'lift']),
    stagger: numberOf(animation.stagger, 0, 200) ?? 60,
  }
}
