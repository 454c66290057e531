import { type ReactNode, useState } from 'react'
import { t } from '#i18n/translate'
import type { OptionField, OptionGroup } from '#shared/design-options'
import { inferBackgroundType } from '#shared/looks/background'
import { getOwn, type JsonRecord, recordOrEmpty } from '#shared/records'
import { getSettingLabel } from '#shared/setting-labels'
import { Button, Icon, passFocusOnUnmount } from '#window/controls'
import { Row } from '../fields'
import { applyOptionEdits, isSet } from './feature-value'
import { OptionControl, type OptionProps } from './option-control'
import styles from './option-fields.module.css'
import shared from './options.module.css'

export function OptionFields({ node, value, keys, form }: OptionProps<OptionGroup>) {
  return Object.entries(node.fields).map(([name, field]) => {
    const props = { value: getOwn(recordOrEmpty(value), name), keys: [...keys, name], form }
    return field.t === 'group' ? (
      <Group key={name} node={field} {...props} />
    ) : (
      <Option key={name} node={resolveDefault(field, value)} {...props} />
    )
  })
}

/** Resolves `isOn: 'with others'`: such a switch is on as soon as any option in its group is set. */
const resolveDefault = (node: OptionField, group: unknown): OptionField =>
  node.t === 'bool' && node.isOn === 'with others' ? { ...node, isOn: isSet(group) || undefined } : node

/** A collapsible group in the form. Initially expanded if any option in the group is set. */
function Group({ node, value, keys, form }: OptionProps<OptionGroup>) {
  const [isOpen, setOpen] = useState(isSet(value))

  /** Saves the whole group with a changed option. */
  function saveWholeGroup(optionKeys: readonly string[], next: unknown): Promise<boolean> {
    const innerKeys = optionKeys.slice(keys.length)
    const group = applyOptionEdits(recordOrEmpty(value), [{ keys: innerKeys, value: next }])
    if (!isSet(group)) return form.onChange(keys, null)
    // Only backgrounds have a gradient.
    const isBackground = node.fields.gradient !== undefined
    const [changedSetting = ''] = innerKeys
    return form.onChange(keys, isBackground ? updateBackgroundType(group, { [changedSetting]: next }) : group)
  }

  return (
    <details className={shared.group} open={isOpen} onToggle={(event) => setOpen(event.currentTarget.open)}>
      <summary>
        {getLabel(keys)}
        {isSet(value) && <i role="img" aria-label={t('Customised')} />}
        <Icon name="chevron-down" size={14} />
      </summary>
      {isOpen && (
        <div className={shared.options}>
          {node.hint && <p>{t(node.hint)}</p>}
          <OptionFields
            node={node}
            value={value}
            keys={keys}
            form={node.whole ? { ...form, canReset: true, onChange: saveWholeGroup } : form}
          />
        </div>
      )}
    </details>
  )
}

/** Sets the background's type so that the changed setting is visible, such as "gradient" for a new gradient. */
function updateBackgroundType(background: JsonRecord, change: JsonRecord): JsonRecord {
  const type = inferBackgroundType(change, background.type)
  return isSet(type) ? { ...background, type } : background
}

function Option({ node, value, keys, form }: OptionProps<OptionField>) {
  const reset = form.canReset && value !== undefined && !form.context.disabled && (
    <Button
      ref={passFocusOnUnmount}
      variant="link"
      className={styles.reset}
      title={t('Put this one back to the default')}
      onClick={() => form.onChange(keys, null)}
    >
      {t('Reset')}
    </Button>
  )
  return (
    <Row label={getLabel(keys)} hint={getHint(node)} inline={node.t === 'bool'} action={reset}>
      <OptionControl node={node} value={value} keys={keys} form={form} />
    </Row>
  )
}

/** Returns an option's translated hint. JSON fields also get an example, which is not translated. */
function getHint(node: OptionField): ReactNode {
  const example = node.t === 'json' && node.example
  if (!example) return node.hint && t(node.hint)
  return (
    <>
      {node.hint && t(node.hint)}
      <code className={styles.example} dir="ltr">
        {example}
      </code>
    </>
  )
}

const getLabel = (keys: readonly string[]): string => t(getSettingLabel(keys.at(-1) ?? ''))
