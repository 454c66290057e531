import { recordOr, textOr } from '#shared/records'
import { Badge, Button, CardRow, Field, Switch, TextArea } from '../../controls'
import { t } from '../../i18n/translate'
import { createDrafts, readService } from '../../reading'
import styles from './settings.module.css'
import { createSetting, OutcomeLine, SettingsCard, useSetting } from './settings-card'

const LONGEST_MESSAGE = 300

const maintenance = createSetting(async (storeId) => {
  const { maintenanceMode, maintenanceMessage } = recordOr(recordOr(await readService(`/stores/${storeId}`)).store)
  return { isOn: maintenanceMode === true, message: textOr(maintenanceMessage) }
})

/** Null until the merchant types: then the saved message stands there. */
const useTyped = createDrafts<string | null>(null)

/** A screen in place of the shop, while the merchant works on it. */
export function MaintenanceCard({ storeId }: { storeId: string }) {
  const card = useSetting(maintenance, storeId)
  const { isBusy, known } = card
  const [typed, setTyped] = useTyped(storeId)
  const text = typed ?? known.value?.message ?? ''
  const message = text.trim()

  /** The switch and the message are saved together. */
  async function save(enabled: boolean) {
    const isSwitched = enabled !== known.value?.isOn
    const isDone = await card.change(
      () => window.tessly.api.patch(`/stores/${storeId}/maintenance`, { enabled, message }),
      {
        isMade: (now) => now.isOn === enabled && now.message === message,
        done: () => (isSwitched ? switchedText(enabled) : t('Saved.')),
        saidAt: isSwitched ? 'inside' : 'end',
      },
    )
    if (isDone) setTyped((now) => (now === typed ? null : now))
  }

  return (
    <SettingsCard
      title={t('Maintenance mode')}
      badge={known.value?.isOn && <Badge tone="warn">{t('On')}</Badge>}
      note={t(
        'Shows a “back soon” screen instead of your shop in the live app. No app update is needed; open apps pick it up within a minute.',
      )}
      card={card}
    >
      {(saved) => (
        <>
          <CardRow label={t('Show the maintenance screen')}>
            <Switch label={t('Maintenance mode')} on={saved.isOn} disabled={isBusy} onChange={save} />
          </CardRow>
          <OutcomeLine card={card} place="inside" />
          <Field label={t('Message shoppers see (optional)')}>
            <TextArea
              rows={2}
              maxLength={LONGEST_MESSAGE}
              placeholder={t('We are making things better. Back soon.')}
              value={text}
              onChange={(event) => setTyped(event.target.value)}
            />
          </Field>
          <div className={styles.actions}>
            <Button
              busy={isBusy && message !== saved.message}
              disabled={message === saved.message}
              onClick={() => save(saved.isOn)}
            >
              {t('Save message')}
            </Button>
          </div>
        </>
      )}
    </SettingsCard>
  )
}

const switchedText = (isOn: boolean) =>
  isOn ? t('Your app now shows the maintenance screen.') : t('Your app is back to normal.')
