import { useState } from 'react'
import { t } from '#i18n/translate'
import { humanize, type OptionField, type OptionGroup } from '#shared/design-options'
import { getOwn, recordOrEmpty } from '#shared/records'
import { Button, Icon, passFocusOnUnmount } from '#window/controls'
import { Row } from '../fields'
import { isSet } from './feature-value'
import { OptionControl, type OptionProps } from './option-control'
import styles from './option-fields.module.css'
import shared from './options.module.css'

export function OptionFields({ node, value, keys, form }: OptionProps<OptionGroup>) {
  return Object.entries(node.fields).map(([name, field]) => {
    const props = { value: getOwn(recordOrEmpty(value), name), keys: [...keys, name], form }
    return field.t === 'group' ? (
      <Group key={name} node={field} {...props} />
    ) : (
      <Option key={name} node={field} {...props} />
    )
  })
}

/** A collapsible group in the form. Initially expanded if any option in the group is set. */
function Group({ node, value, keys, form }: OptionProps<OptionGroup>) {
  const [isOpen, setOpen] = useState(isSet(value))

  return (
    <details className={shared.group} open={isOpen} onToggle={(event) => setOpen(event.currentTarget.open)}>
      <summary>
        {getLabel(keys)}
        {isSet(value) && <i role="img" aria-label={t('Customised')} />}
        <Icon name="chevron-down" size={14} />
      </summary>
      {isOpen && (
        <div className={shared.options}>
          {node.hint && (
            <p>
              <bdi>{node.hint}</bdi>
            </p>
          )}
          <OptionFields node={node} value={value} keys={keys} form={form} />
        </div>
      )}
    </details>
  )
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
  const hint = node.t === 'json' ? node.doc : node.hint
  return (
    <Row label={getLabel(keys)} hint={hint && <bdi>{hint}</bdi>} inline={node.t === 'bool'} action={reset}>
      <OptionControl node={node} value={value} keys={keys} form={form} />
    </Row>
  )
}

const getLabel = (keys: readonly string[]): string => t(humanize(keys.at(-1) ?? ''))
