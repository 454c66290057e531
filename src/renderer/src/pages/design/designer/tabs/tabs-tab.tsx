import { t } from '#i18n/translate'
import { color, type FieldSpec, toggle } from '#shared/designer/fields'
import { recordOrEmpty } from '#shared/records'
import type { BottomTab } from '#shared/theme'
import { IconButton } from '#window/controls'
import { Fields, FormHeading, IconSelect, readSettings, TextInput } from '../fields'
import { createValueHandler, patchAt } from '../fields/field-changes'
import type { DesignerTabProps } from '../tab-props'
import styles from './tabs.module.css'

const MAX_NAME_LENGTH = 24

const STYLE_FIELDS: readonly FieldSpec[] = [
  toggle('showLabels', 'Show labels under icons'),
  color('backgroundColor', 'Bar background', 'background'),
  color('activeColor', 'Active tab', 'primary'),
  color('inactiveColor', 'Other tabs', 'muted'),
  color('borderColor', 'Top border', 'border'),
]

/** The Designer's tab for the app's tab bar: names, icons, visibility and colours. */
export function TabsTab({ doc, editor, context }: DesignerTabProps) {
  const { tabs, style } = doc.bottomTabs

  return (
    <>
      <p>{t('The bar along the bottom of your app. Rename a tab, change its icon, or hide it.')}</p>
      <FormHeading>{t('Tabs')}</FormHeading>
      {tabs.length === 0 && <p>{t('This app has no bottom tabs.')}</p>}
      {tabs.map((tab) => (
        <TabRow
          key={tab.id}
          tab={tab}
          disabled={context.disabled}
          onChange={(change) => editor.editTabs({ tabs: [{ id: tab.id, ...change }] })}
        />
      ))}
      <FormHeading>{t('Look')}</FormHeading>
      <Fields
        fields={STYLE_FIELDS}
        data={readSettings(recordOrEmpty(style), STYLE_FIELDS, { showLabels: true })}
        context={context}
        onChange={createValueHandler((key, value) => editor.editTabs({ style: patchAt(key, value) }))}
      />
    </>
  )
}

interface TabRowProps {
  tab: BottomTab
  disabled: boolean
  onChange: (change: Partial<BottomTab>) => void
}

function TabRow({ tab: { label, icon, visible }, disabled, onChange }: TabRowProps) {
  return (
    <div className={styles.tab} data-hidden={!visible || undefined}>
      <TextInput
        label={t('Tab name')}
        maxLength={MAX_NAME_LENGTH}
        value={label}
        disabled={disabled}
        onChange={(name) => onChange({ label: name })}
      />
      <IconSelect compact label={t('Icon')} value={icon} disabled={disabled} onChange={(icon) => onChange({ icon })} />
      <IconButton
        icon={visible ? 'eye' : 'eye-off'}
        label={visible ? t('Hide this tab') : t('Show this tab')}
        aria-pressed={!visible}
        disabled={disabled}
        onClick={() => onChange({ visible: !visible })}
      />
    </div>
  )
}
