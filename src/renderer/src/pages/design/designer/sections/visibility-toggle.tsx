import { t } from '#i18n/translate'
import type { DesignBlock } from '#shared/theme'
import { IconButton } from '#window/controls'
import type { DesignEditor } from '../document/design-editor'

interface VisibilityToggleProps {
  block: DesignBlock
  editor: DesignEditor
  disabled: boolean
}

export function VisibilityToggle({ block: { id, visible }, editor, disabled }: VisibilityToggleProps) {
  return (
    <IconButton
      icon={visible ? 'eye' : 'eye-off'}
      size="small"
      label={visible ? t('Hide this section') : t('Show this section')}
      aria-pressed={!visible}
      disabled={disabled}
      onClick={() => void editor.apply({ kind: 'toggleVisible', blockId: id })}
    />
  )
}
