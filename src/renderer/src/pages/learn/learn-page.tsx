import { type ReactNode, useMemo, useRef, useState } from 'react'
import { message, t, tr, useLanguage } from '#i18n/translate'
import { Button, TextField } from '#window/controls'
import { PageBar, SectionLinks, useCurrentSection } from '#window/page-frame'
import {
  AppWideCard,
  HowItWorksCard,
  MarketingCard,
  PluginCard,
  PromptGroupCard,
  PublishStepRow,
  SectionTypeCard,
} from './cards'
import { LEARN } from './learn-content'
import styles from './learn-page.module.css'
import { localize } from './localize'
import { searchLearnContent } from './search'

/** The sections of the Learn page in display order. Their element ids are "ln-" followed by the section id. */
const SECTIONS = [
  { id: 'assistant', label: message('Talk to your assistant') },
  { id: 'design', label: message('Design options') },
  { id: 'plugins', label: message('Plugins & integrations') },
  { id: 'publish', label: message('Build & publish') },
  { id: 'marketing', label: message('Marketing') },
] as const
type SectionId = (typeof SECTIONS)[number]['id']

const getAnchorId = (id: SectionId) => `ln-${id}` as const

/** The Learn page: all features of the application, with example requests for the assistant. */
export function LearnPage() {
  const language = useLanguage()
  const [query, setQuery] = useState('')
  const area = useRef<HTMLDivElement>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: the texts follow the language
  const content = useMemo(() => localize(LEARN), [language])
  const results = useMemo(() => searchLearnContent(content, query), [content, query])
  const visibleIds = useMemo(
    () => SECTIONS.filter(({ id }) => results.counts[id] > 0).map(({ id }) => getAnchorId(id)),
    [results],
  )
  const { currentId, goTo } = useCurrentSection(area, visibleIds, 'ln-assistant')
  const isSearching = query.trim() !== ''

  const sectionContents: Record<SectionId, { intro: string; cards: ReactNode }> = {
    assistant: {
      intro: content.assistant.intro,
      cards: (
        <>
          {results.how.length > 0 && (
            <div className={styles.grid}>
              {results.how.map((card, index) => (
                <HowItWorksCard key={card.title} card={card} index={index} />
              ))}
            </div>
          )}
          {results.groups.map((group, index) => (
            <PromptGroupCard key={group.title} group={group} index={index} />
          ))}
        </>
      ),
    },
    design: {
      intro: content.designIntro,
      cards: (
        <>
          {results.appWide.length > 0 && <p className={styles.label}>{t('Across the app')}</p>}
          <div className={styles.grid}>
            {results.appWide.map((option, index) => (
              <AppWideCard key={option.name} option={option} index={index} />
            ))}
          </div>
          {results.sections.length > 0 && <p className={styles.label}>{t('Home screen sections')}</p>}
          <div className={styles.grid}>
            {results.sections.map((section, index) => (
              <SectionTypeCard key={section.id} section={section} index={index} />
            ))}
          </div>
        </>
      ),
    },
    plugins: {
      intro: content.pluginsIntro,
      cards: (
        <div className={styles.grid}>
          {results.plugins.map((plugin, index) => (
            <PluginCard key={plugin.name} plugin={plugin} index={index} />
          ))}
        </div>
      ),
    },
    publish: {
      intro: content.publishIntro,
      cards: (
        <ol className={styles.path}>
          {results.publish.map((step, index) => (
            <PublishStepRow key={step.title} step={step} index={index} />
          ))}
        </ol>
      ),
    },
    marketing: {
      intro: content.marketingIntro,
      cards: (
        <div className={styles.grid}>
          {results.marketing.map((item, index) => (
            <MarketingCard key={item.name} item={item} index={index} />
          ))}
        </div>
      ),
    },
  }

  return (
    <div className={styles.learn}>
      <SectionLinks
        title={t('Learn')}
        sections={SECTIONS.map(({ id, label }) => ({
          id: getAnchorId(id),
          label: tr(label),
          ...(isSearching && { count: results.counts[id] }),
        }))}
        currentId={currentId}
        onGo={goTo}
      />
      <div ref={area} className={styles.area}>
        <PageBar>
          <SearchBox query={query} onQuery={setQuery} />
        </PageBar>
        <div className={styles.column}>
          <header>
            <h1>{t('Learn')}</h1>
            <p>{content.intro}</p>
          </header>
          {visibleIds.length === 0 && (
            <p role="status">
              {t('Nothing matches')} “<strong>{query.trim()}</strong>”. {t('Try a shorter word, or clear the search.')}
            </p>
          )}
          {SECTIONS.filter(({ id }) => results.counts[id] > 0).map(({ id, label }) => (
            <section key={id} id={getAnchorId(id)} aria-labelledby={`${getAnchorId(id)}-title`}>
              <h2 id={`${getAnchorId(id)}-title`}>{tr(label)}</h2>
              <p>{sectionContents[id].intro}</p>
              {sectionContents[id].cards}
            </section>
          ))}
        </div>
      </div>
    </div>
  )
}

function SearchBox({ query, onQuery }: { query: string; onQuery: (query: string) => void }) {
  return (
    <div className={styles.search}>
      <TextField
        icon="search"
        aria-label={t('Search Learn')}
        placeholder={t('Search prompts, sections, plugins…')}
        spellCheck={false}
        value={query}
        onChange={(event) => onQuery(event.target.value)}
      />
      {query !== '' && (
        <Button variant="link" size="small" onClick={() => onQuery('')}>
          {t('Clear')}
        </Button>
      )}
    </div>
  )
}
