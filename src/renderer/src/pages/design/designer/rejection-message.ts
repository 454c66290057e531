import { t, tr } from '#i18n/translate'
import { type DesignRejection, parseDesignRejection } from '#shared/designer/rejections'
import { getOwn } from '#shared/records'
import { getSettingLabel } from '#shared/setting-labels'
import { describeChangeError } from '#window/data'

/**
 * Returns a rejected change's error message in words for merchants. `labels` contains the form's labels, where they
 * differ from the usual setting names.
 */
export function getRejectionMessage(errorMessage: string, labels: Readonly<Record<string, string>> = {}): string {
  const rejection = parseDesignRejection(errorMessage)
  return rejection ? formatRejection(rejection, labels) : tr(describeChangeError(errorMessage))
}

function formatRejection(rejection: DesignRejection, labels: Readonly<Record<string, string>>): string {
  const getSettingName = ({ setting }: { setting: string }) => t(getOwn(labels, setting) ?? getSettingLabel(setting))
  switch (rejection.kind) {
    case 'range': {
      const { min, max } = rejection
      return t('“{setting}” must be between {min} and {max}.', { setting: getSettingName(rejection), min, max })
    }
    case 'length':
      return t('“{setting}” can have up to {max} characters.', {
        setting: getSettingName(rejection),
        max: rejection.max,
      })
    case 'icon':
      return t('There’s no icon with that name. Try a name such as “{example}”.', { example: rejection.example })
    case 'many':
      return t('Choose up to {max} pages.', { max: rejection.max })
    case 'none left':
      return t('Keep at least one tile visible.')
    case 'link':
      return t('Paste the full link (https://…)')
    case 'color':
      return t('That isn’t a valid colour. Enter a colour code such as #ff9900.')
    case 'written':
      return t('That’s not in the right format. Follow the example below the field.')
    case 'gone':
      return t('This section no longer exists.')
    case 'unreadable':
      return t('That colour would be hard to see here. Choose a lighter or darker shade.')
  }
}
