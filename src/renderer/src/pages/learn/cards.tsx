import type { CSSProperties, ReactNode } from 'react'
import { t } from '#i18n/translate'
import { Badge, Button, Icon } from '#window/controls'
import { websiteHost } from '../../app-config'
import styles from './cards.module.css'
import { Chips } from './chips'
import type {
  AppWideOption,
  HowItWorksItem,
  MarketingTip,
  PluginGuide,
  PromptGroup,
  PublishStep,
  SectionType,
  ShopPlatform,
} from './learn-content'

/** `index` is the card's position in its list. It delays the card's entrance animation. */
interface ListItemProps {
  index: number
}

const PLATFORM_CLASS = { WooCommerce: 'brand', Shopify: 'ok' } as const satisfies Record<ShopPlatform, string>

export function HowItWorksCard({ card: { title, body }, index }: ListItemProps & { card: HowItWorksItem }) {
  return (
    <LearnCard title={title} index={index}>
      <p>{body}</p>
    </LearnCard>
  )
}

export function PromptGroupCard({ group: { title, note, prompts }, index }: ListItemProps & { group: PromptGroup }) {
  return (
    <LearnCard title={title} index={index}>
      {note && <p>{note}</p>}
      <Chips prompts={prompts} />
    </LearnCard>
  )
}

export function AppWideCard({ option, index }: ListItemProps & { option: AppWideOption }) {
  return (
    <LearnCard title={option.name} index={index}>
      <p>{option.description}</p>
      <Chips prompts={option.prompts} />
    </LearnCard>
  )
}

export function SectionTypeCard({ section, index }: ListItemProps & { section: SectionType }) {
  return (
    <LearnCard title={section.name} index={index}>
      <p>{section.purpose}</p>
      <p>
        <strong>{t('You can change')}:</strong> {section.change}
      </p>
      <Chips prompts={section.prompts} />
    </LearnCard>
  )
}

export function PluginCard({ plugin, index }: ListItemProps & { plugin: PluginGuide }) {
  const { name, platforms, summary, requires, steps, url, linkLabel, prompt } = plugin
  const badges = platforms.map((platform) => (
    <Badge key={platform} tone={PLATFORM_CLASS[platform]}>
      {platform}
    </Badge>
  ))
  return (
    <LearnCard title={name} badges={badges} index={index}>
      <p>{summary}</p>
      {requires && (
        <p>
          <strong>{t('Needs')}:</strong> {requires}
        </p>
      )}
      <h4>{t('How to add it')}</h4>
      <Steps steps={steps} />
      <Actions url={url} label={linkLabel}>
        <Chips prompts={prompt ? [prompt] : []} />
      </Actions>
    </LearnCard>
  )
}

export function MarketingCard({ item, index }: ListItemProps & { item: MarketingTip }) {
  const { name, where, summary, how, url, linkLabel } = item
  return (
    <LearnCard title={name} badges={<Badge>{where}</Badge>} index={index}>
      <p>{summary}</p>
      {how.length > 0 && <Steps steps={how} />}
      {url && <Actions url={url} label={linkLabel} />}
    </LearnCard>
  )
}

export function PublishStepRow({ step, index }: ListItemProps & { step: PublishStep }) {
  const { title, where, body, url, linkLabel } = step
  return (
    <li className={styles.stop} style={getDelayStyle(index * 50)}>
      <b aria-hidden="true">{index + 1}</b>
      <div>
        <div className={styles.title}>
          <h3>{title}</h3>
          <Badge>{where}</Badge>
        </div>
        <p>{body}</p>
        {url && <Actions url={url} label={linkLabel} />}
      </div>
    </li>
  )
}

interface LearnCardProps extends ListItemProps {
  title: string
  badges?: ReactNode
  children: ReactNode
}

function LearnCard({ title, badges, index, children }: LearnCardProps) {
  return (
    <article className={styles.card} style={getDelayStyle(index * 40)}>
      <div className={styles.title}>
        <h3>{title}</h3>
        {badges}
      </div>
      {children}
    </article>
  )
}

const getDelayStyle = (ms: number): CSSProperties => ({ animationDelay: `${ms}ms` })

const Steps = ({ steps }: { steps: readonly string[] }) => (
  <ol className={styles.steps}>
    {steps.map((step) => (
      <li key={step}>{step}</li>
    ))}
  </ol>
)

interface ActionsProps {
  /** A page on the service's website, which opens in the merchant's browser. */
  url: string
  label: string | undefined
  children?: ReactNode
}

/** A button that opens the web page for a task. */
function Actions({ url, label, children }: ActionsProps) {
  return (
    <div className={styles.actions}>
      <Button size="small" onClick={() => void window.tessly.openExternal(url)}>
        {label ?? t('Open on {host}', { host: websiteHost })}
        <Icon name="external" size={14} />
      </Button>
      {children}
    </div>
  )
}
