import type { CSSProperties, ReactNode } from 'react'
import { clamp } from '#shared/designer/values'
import type { JsonRecord } from '#shared/records'
import { useApp, useShopper } from '../../app-context'
import { keptReadable } from '../../look/palette'
import { choiceOf, colorOf, numberOf, recordOr, textOf } from '../../look/saved-values'
import { px } from '../../look/typography'
import { useSurface } from '../../look/use-surface'
import { Button } from '../../parts/button'
import { Quantity } from '../../parts/quantity'
import type { Product } from '../../service'
import css from './buy-bar.module.css'
import type { Purchase } from './purchase'

interface BuyBarProps {
  product: Product
  purchase: Purchase
  /** Appearance settings of the product page or of the quick view. */
  look: JsonRecord
  hasQuantity: boolean
  /** Whether the bar is at the bottom of the quick view instead of the page. */
  inSheet?: boolean
  onAdded?: () => void
}

const MAX_QUANTITY = 20

/** The quantity control and the buy button, fixed to the bottom of the screen. */
export function BuyBar({ product, purchase, look, hasQuantity, inSheet, onAdded }: BuyBarProps) {
  const surface = useSurface()
  const bar = recordOr(look.buyBar)
  const canCount = hasQuantity && !purchase.isSet && !purchase.isSoldOut && product.type !== 'external'
  const isFloating = bar.floating === true
  const style = {
    '--bar-x': px(numberOf(bar.paddingX)),
    '--bar-y': px(numberOf(bar.paddingY)),
    ...surface(bar.backgroundColor),
    borderColor: colorOf(bar.borderColor),
    borderWidth: isFloating ? numberOf(bar.borderWidth) : undefined,
    borderTopWidth: numberOf(bar.borderWidth),
    borderRadius: isFloating ? numberOf(bar.radius) : createTopRadius(numberOf(bar.radius)),
    boxShadow: bar.shadow === false ? 'none' : undefined,
  } as CSSProperties
  return (
    <div className={css.bar} data-floating={isFloating || undefined} data-sheet={inSheet} style={style}>
      {canCount && (
        <Quantity
          {...getQuantityProps(recordOr(look.quantity))}
          name={product.name}
          quantity={purchase.quantity}
          onChange={(next) => purchase.setQuantity(clamp(next, 1, MAX_QUANTITY))}
        />
      )}
      <BuyButton product={product} purchase={purchase} bar={bar} onAdded={onAdded} />
    </div>
  )
}

interface BuyButtonProps extends Pick<BuyBarProps, 'product' | 'purchase' | 'onAdded'> {
  bar: JsonRecord
}

function BuyButton({ product, purchase, bar, onAdded }: BuyButtonProps) {
  const { catalogue, go, shopper, texts } = useApp()
  const isWaiting = useShopper().alerts.includes(product.id)
  const look = recordOr(bar.button)
  const labels = recordOr(bar.labels)
  const button = (label: ReactNode, onClick: (() => void) | null, own: JsonRecord = look) => (
    <Button
      look={onClick || !look.disabledBackgroundColor ? own : { ...own, backgroundColor: look.disabledBackgroundColor }}
      icon={look.icon === true ? 'bag-outline' : undefined}
      disabled={!onClick}
      onClick={onClick ?? undefined}
    >
      {label}
    </Button>
  )
  if (product.type === 'external') {
    return button(textOf(labels.buyOnSite) || texts('product.buyOnSite'), () => go({ url: product.permalink }))
  }
  if (purchase.isSoldOut) {
    return (
      <>
        <span className={css.gone}>{textOf(labels.outOfStock) || texts('product.outOfStock')}</span>
        {isWaiting
          ? button(texts('product.willNotifyYou'), null)
          : button(textOf(labels.notifyMe) || texts('product.notifyMe'), () => shopper.awaitProducts([product.id]))}
      </>
    )
  }
  if (purchase.amount === 0) return button(textOf(labels.selectOptions) || texts('product.selectOptions'), null)
  if (purchase.inCart) {
    const fill = look.inCartBackgroundColor
    return button(
      textOf(labels.goToCart) || texts('product.btnGoToCart'),
      () => go({ page: 'cart' }),
      fill ? { ...look, backgroundColor: fill } : look,
    )
  }
  return button(
    <>
      <span className={css.label}>{textOf(labels.addToCart) || texts('product.addToCart')}</span>
      <span className={css.amount}>{catalogue?.money(purchase.amount)}</span>
    </>,
    () => {
      purchase.add()
      onAdded?.()
    },
  )
}

/** Converts the saved appearance of the quantity control to props for `Quantity`. */
function getQuantityProps(look: JsonRecord) {
  const fill = colorOf(look.backgroundColor)
  const button = colorOf(look.buttonColor)
  return {
    kind: choiceOf(look.style, ['stepper', 'pill', 'minimal']) ?? ('stepper' as const),
    size: numberOf(look.size) ?? 38,
    style: {
      '--quantity-radius': px(numberOf(look.radius)),
      '--quantity-fill': fill,
      '--quantity-button': button,
      '--quantity-button-border': colorOf(look.buttonBorderColor),
      '--quantity-text': keptReadable(colorOf(look.textColor), fill),
      '--quantity-icon': keptReadable(colorOf(look.iconColor), button ?? fill),
    } as CSSProperties,
  }
}

const createTopRadius = (radius: number | undefined) =>
  radius === undefined ? undefined : `${radius}px ${radius}px 0 0`
