import { t } from '#i18n/translate'
import { getPath } from '#shared/designer/schema'
import { stringOrEmpty, toComparableText } from '#shared/records'
import { Segmented } from './choices'
import type { FieldFormProps } from './form-props'
import { ItemsPicker } from './items-picker'
import { TextInput } from './text-input'

const LINK_TYPES = [
  { value: 'none', label: 'Nothing' },
  { value: 'product', label: 'A product' },
  { value: 'category', label: 'A category' },
  { value: 'url', label: 'A web page' },
] as const

/** Selects the target of a tap. Edits `linkType` and `linkValue` of the data, or of the record at `prefix`. */
export function LinkInput({ data, onChange, context, prefix }: FieldFormProps & { prefix: string }) {
  const { disabled, storeId } = context
  const keyPrefix = prefix === '' ? '' : `${prefix}.`
  const typeKey = `${keyPrefix}linkType`
  const valueKey = `${keyPrefix}linkValue`
  const type = toComparableText(getPath(data, typeKey) ?? 'none')
  const value = getPath(data, valueKey)
  const setTarget = (target: unknown) => onChange(valueKey, () => target)

  return (
    <>
      <Segmented
        value={type}
        options={LINK_TYPES}
        columns={2}
        disabled={disabled}
        onChange={(newType) => {
          // Ignore a click on the selected type, which would clear the target.
          if (newType === type) return
          onChange(typeKey, () => newType)
          setTarget('')
        }}
      />
      {type === 'url' && (
        <TextInput
          type="url"
          placeholder="https://…"
          label={t('A web page')}
          value={stringOrEmpty(value)}
          disabled={disabled}
          onChange={setTarget}
        />
      )}
      {(type === 'product' || type === 'category') && (
        <ItemsPicker
          key={type}
          single
          kind={type === 'product' ? 'products' : 'categories'}
          label={type === 'product' ? t('A product') : t('A category')}
          storeId={storeId}
          value={value}
          disabled={disabled}
          onChange={(id) => setTarget(toComparableText(id))}
        />
      )}
    </>
  )
}
