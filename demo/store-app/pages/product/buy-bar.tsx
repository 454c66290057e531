import type { CSSProperties, ReactNode } from 'react'
import { clamp } from '#shared/designer/values'
import type { JsonRecord } from '#shared/records'
import { useApp, useShopperState } from '../../app-context'
import { ensureReadableColor } from '../../look/palette'
import { parseChoice, parseColorString, parseNumber, parseText, recordOrEmpty } from '../../look/saved-values'
import { px } from '../../look/typography'
import { useSurfaceStyle } from '../../look/use-surface'
import { Button } from '../../parts/button'
import { QuantityControl } from '../../parts/quantity'
import type { Product } from '../../service'
import css from './buy-bar.module.css'
import type { PurchaseState } from './purchase'

interface BuyBarProps {
  product: Product
  purchase: PurchaseState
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
  const getSurfaceStyle = useSurfaceStyle()
  const bar = recordOrEmpty(look.buyBar)
  const canChangeQuantity = hasQuantity && !purchase.isSet && !purchase.isSoldOut && product.type !== 'external'
  const isFloating = bar.floating === true
  const style = {
    '--bar-x': px(parseNumber(bar.paddingX)),
    '--bar-y': px(parseNumber(bar.paddingY)),
    ...getSurfaceStyle(bar.backgroundColor),
    borderColor: parseColorString(bar.borderColor),
    borderWidth: isFloating ? parseNumber(bar.borderWidth) : undefined,
    borderTopWidth: parseNumber(bar.borderWidth),
    borderRadius: isFloating ? parseNumber(bar.radius) : createTopRadius(parseNumber(bar.radius)),
    boxShadow: bar.shadow === false ? 'none' : undefined,
  } as CSSProperties
  return (
    <div className={css.bar} data-floating={isFloating || undefined} data-sheet={inSheet} style={style}>
      {canChangeQuantity && (
        <QuantityControl
          {...getQuantityProps(recordOrEmpty(look.quantity))}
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
  const hasAlert = useShopperState().alerts.includes(product.id)
  const look = recordOrEmpty(bar.button)
  const labels = recordOrEmpty(bar.labels)
  const renderButton = (label: ReactNode, onClick: (() => void) | undefined, backgroundColor?: unknown) => (
    <Button
      look={backgroundColor ? { ...look, backgroundColor } : look}
      icon={look.icon === true ? 'bag-outline' : undefined}
      disabled={!onClick}
      onClick={onClick}
    >
      {label}
    </Button>
  )
  const renderDisabledButton = (label: string) => renderButton(label, undefined, look.disabledBackgroundColor)
  if (product.type === 'external') {
    return renderButton(parseText(labels.buyOnSite) || texts('product.buyOnSite'), () => go({ url: product.permalink }))
  }
  if (purchase.isSoldOut) {
    return (
      <>
        <span className={css.gone}>{parseText(labels.outOfStock) || texts('product.outOfStock')}</span>
        {hasAlert
          ? renderDisabledButton(texts('product.willNotifyYou'))
          : renderButton(parseText(labels.notifyMe) || texts('product.notifyMe'), () =>
              shopper.awaitProducts([product.id]),
            )}
      </>
    )
  }
  // In a product set, the shopper can reduce all quantities to 0.
  if (purchase.amount === 0) {
    return renderDisabledButton(parseText(labels.selectOptions) || texts('product.selectOptions'))
  }
  if (purchase.inCart) {
    return renderButton(
      parseText(labels.goToCart) || texts('product.btnGoToCart'),
      () => go({ page: 'cart' }),
      look.inCartBackgroundColor,
    )
  }
  return renderButton(
    <>
      <span className={css.label}>{parseText(labels.addToCart) || texts('product.addToCart')}</span>
      <span className={css.amount}>{catalogue?.money(purchase.amount)}</span>
    </>,
    () => {
      purchase.add()
      onAdded?.()
    },
  )
}

/** Converts the saved appearance of the quantity control to props for `QuantityControl`. */
function getQuantityProps(look: JsonRecord) {
  const fill = parseColorString(look.backgroundColor)
  const buttonColor = parseColorString(look.buttonColor)
  return {
    kind: parseChoice(look.style, ['stepper', 'pill', 'minimal']) ?? ('stepper' as const),
    size: parseNumber(look.size) ?? 38,
    style: {
      '--quantity-radius': px(parseNumber(look.radius)),
      '--quantity-fill': fill,
      '--quantity-button': buttonColor,
      '--quantity-button-border': parseColorString(look.buttonBorderColor),
      '--quantity-text': ensureReadableColor(parseColorString(look.textColor), fill),
      '--quantity-icon': ensureReadableColor(parseColorString(look.iconColor), buttonColor ?? fill),
    } as CSSProperties,
  }
}

const createTopRadius = (radius: number | undefined) =>
  radius === undefined ? undefined : `${radius}px ${radius}px 0 0`
