import { useApp } from '../app-context'
import { getRecordAtPath } from '../look/saved-values'
import { EmptyState } from '../parts/empty-state'
import { Icon } from '../parts/icon'
import { Picture } from '../parts/picture'
import { PageSections, SectionSlot } from '../parts/slot'
import { getVisibleSections } from '../sections/section'
import { getWebsiteHost } from '../service'
import css from './about-pages.module.css'

export function ContactPage() {
  const { facts, go, texts } = useApp()
  const host = getWebsiteHost(facts)
  const contactOptions = [
    { icon: 'mail-outline', label: texts('contact.write'), detail: `hello@${host}`, url: `mailto:hello@${host}` },
    { icon: 'globe-outline', label: texts('contact.website'), detail: host, url: facts.storeUrl },
  ]
  return (
    <>
      <PageSections />
      <div className={css.page}>
        <h2 className="type-heading">{texts('contact.title')}</h2>
        <p>{texts('contact.body')}</p>
        {contactOptions.map(({ icon, label, detail, url }) => (
          <button key={label} type="button" onClick={() => go({ url })}>
            <Icon name={icon} size={24} />
            <span>
              {label}
              <small>{detail}</small>
            </span>
            <Icon name="chevron-forward" size={16} />
          </button>
        ))}
      </div>
    </>
  )
}

export function AboutPage() {
  const { catalogue, facts, go, texts, theme } = useApp()
  const isEmpty = getVisibleSections(getRecordAtPath(theme, 'screens', 'aboutCompany').blocks).length === 0
  return (
    <>
      <SectionSlot name="top" />
      <Picture src={catalogue?.categories[0]?.image.src} className={css.picture} />
      <PageSections />
      <div className={css.page}>
        {isEmpty && (
          <>
            <h2 className="type-heading">{facts.storeName}</h2>
            <p>{texts('about.body')}</p>
          </>
        )}
        <button type="button" onClick={() => go({ url: facts.storeUrl })}>
          <Icon name="globe-outline" size={24} />
          <span>
            {texts('contact.website')}
            <small>{getWebsiteHost(facts)}</small>
          </span>
          <Icon name="chevron-forward" size={16} />
        </button>
      </div>
      <SectionSlot name="bottom" />
    </>
  )
}

export function CustomPage() {
  const { go, texts, theme } = useApp()
  const isEmpty = getVisibleSections(getRecordAtPath(theme, 'screens', 'custom').blocks).length === 0
  return (
    <>
      <SectionSlot name="top" />
      {isEmpty ? (
        <EmptyState
          icon="document-outline"
          title={texts('customPage.empty')}
          body={texts('custom.body')}
          action={{ label: texts('common.continueShopping'), onClick: () => go({ page: 'home' }) }}
        />
      ) : (
        <PageSections />
      )}
      <SectionSlot name="bottom" />
    </>
  )
}
