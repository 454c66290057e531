import { t, tr } from '#i18n/translate'
import { type DesignRejection, parseDesignRejection } from '#shared/designer/rejections'
import { own } from '#shared/records'
import { getSettingLabel } from '#shared/setting-labels'

/**
 * Returns a rejected change's error message in words for merchants. `labels` contains the form's labels, where they
 * differ from the usual setting names.
 */
export function getRejectionMessage(sentence: string, labels: Readonly<Record<string, string>> = {}): string {
  const refusal = parseDesignRejection(sentence)
  return refusal ? formatRejection(refusal, labels) : tr(sentence)
}

function formatRejection(refusal: DesignRejection, labels: Readonly<Record<string, string>>): string {
  const nameOf = ({ setting }: { setting: string }) => t(own(labels, setting) ?? getSettingLabel(setting))
  switch (refusal.kind) {
    case 'range': {
      const { min, max } = refusal
      return t('“{setting}” must be between {min} and {max}.', { setting: nameOf(refusal), min, max })
    }
    case 'length':
      return t('“{setting}” can have up to {max} characters.', { setting: nameOf(refusal), max: refusal.max })
    case 'icon':
      return t('No icon has that name. Try one such as “{example}”.', { example: refusal.example })
    case 'many':
      return t('Pick up to {max}.', { max: refusal.max })
    case 'none left':
      return t('Keep at least one: shoppers need it.')
    case 'link':
      return t('Paste a full link: https://…')
    case 'color':
      return t('That’s not a colour. Enter one such as #ff9900.')
    case 'written':
      return t('That format doesn’t work. Check the hint under the box.')
    case 'gone':
      return t('This section no longer exists.')
    case 'unreadable':
      return t('That colour would be hard to see there. Pick a lighter or darker one.')
  }
}
