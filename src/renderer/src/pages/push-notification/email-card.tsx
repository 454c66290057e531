import { t } from '#i18n/translate'
import { AskAi } from '#window/chat'
import { Card } from '#window/controls'
import { PushEmail, type PushEmailProps } from './push-email'

/** The card for emailing customers, with or without an earlier push. */
export function EmailCard(props: PushEmailProps) {
  return (
    <Card
      title={t('Email customers')}
      text={t(
        'Write an email with AI and send it to your customers from your own email server, with or without a push. You send a demo to yourself first.',
      )}
      guide={<AskAi about="Sending an email to my customers from my own email server" />}
    >
      <PushEmail {...props} />
    </Card>
  )
}
