import { type CSSProperties, useEffect, useState } from 'react'
import { t } from '#i18n/translate'
import { NAV_GROUPS, type NavGroupId, TAB_TITLES, type TabId } from '#shared/tabs'
import { useChat } from '#window/chat'
import { Icon } from '#window/controls'
import { getTabRedirect, useAppHealth, useAvailableTabs } from '#window/status'
import { getStoredValue, setStoredValue } from '../storage'
import { useCurrentStoreId, useStores } from '../stores/store-context'
import { getMostUrgentTone, getTabBadge, type TabBadge } from './badges'
import { isGroupOpen, readClosed, toggleGroup } from './nav'
import styles from './sidebar-groups.module.css'
import { TabIcon } from './tab-icons'

const CLOSED_GROUPS_KEY = 'tsl_ai_nav_closed'

interface SidebarGroupsProps {
  tab: TabId
  onTab: (tab: TabId) => void
}

/** The tabs that are available for the current store, in collapsible groups. */
export function SidebarGroups({ tab, onTab }: SidebarGroupsProps) {
  const [closed, setClosed] = useState(() => readClosed(getStoredValue(CLOSED_GROUPS_KEY)))
  const [storeId] = useCurrentStoreId()
  // `useStores` also selects another store if the current store is gone. Call it here, so this works on every page.
  useStores()
  // Reload the statuses after each reply, since the assistant may have changed the design or started a build.
  const { doneCount } = useChat()
  const { release, hasBuild, uploaded, hasTab } = useAvailableTabs(doneCount)
  const health = useAppHealth(storeId, doneCount).value?.health ?? null

  const redirectTab = getTabRedirect(tab, hasBuild, uploaded)
  useEffect(() => {
    if (redirectTab) onTab(redirectTab)
  }, [redirectTab, onTab])

  function toggle(group: NavGroupId) {
    const next = toggleGroup(closed, group)
    setStoredValue(CLOSED_GROUPS_KEY, JSON.stringify([...next]))
    setClosed(next)
  }

  return (
    <div className={styles.groups}>
      {NAV_GROUPS.map(({ id, title, tabs }) => (
        <Group
          key={id}
          id={id}
          title={t(title)}
          tabs={tabs.filter(hasTab).map((each) => ({ id: each, badge: getTabBadge(each, release, health) }))}
          active={tab}
          isOpen={isGroupOpen(id, closed, tab)}
          onToggle={() => toggle(id)}
          onTab={onTab}
        />
      ))}
    </div>
  )
}

interface GroupProps {
  id: NavGroupId
  title: string
  tabs: { id: TabId; badge: TabBadge | null }[]
  active: TabId
  isOpen: boolean
  onToggle: () => void
  onTab: (tab: TabId) => void
}

function Group({ id, title, tabs, active, isOpen, onToggle, onTab }: GroupProps) {
  if (tabs.length === 0) return null
  const badges = tabs.flatMap(({ badge }) => badge ?? [])
  const badgeCount = badges.reduce((sum, { n }) => sum + n, 0)
  const activeIndex = tabs.findIndex((tab) => tab.id === active)
  return (
    <section>
      <button
        type="button"
        className={styles.heading}
        aria-expanded={isOpen}
        aria-controls={`nav-${id}`}
        onClick={onToggle}
      >
        {title}
        <Icon name="chevron-end" size={12} />
        {!isOpen && badgeCount > 0 && (
          <span
            role="img"
            className={styles.waiting}
            data-tone={getMostUrgentTone(badges)}
            aria-label={t('{n} waiting', { n: badgeCount })}
          />
        )}
      </button>
      {isOpen && (
        <div id={`nav-${id}`} className={styles.tabs} style={{ '--active': activeIndex } as CSSProperties}>
          <span className={styles.highlight} hidden={activeIndex < 0} />
          {tabs.map(({ id: tab, badge }) => (
            <button
              key={tab}
              ref={tab === active ? scrollIntoView : undefined}
              type="button"
              className={styles.tab}
              title={badge?.title}
              aria-current={tab === active ? 'page' : undefined}
              onClick={() => onTab(tab)}
            >
              <TabIcon tab={tab} />
              <span className={styles.label}>{t(TAB_TITLES[tab])}</span>
              {badge && (
                <span className={styles.badge} data-tone={badge.tone}>
                  {badge.n > 99 ? '99+' : badge.n}
                </span>
              )}
            </button>
          ))}
        </div>
      )}
    </section>
  )
}

/** Scrolls the active tab into view, since its page may have been opened from elsewhere. */
const scrollIntoView = (tab: HTMLElement | null) => tab?.scrollIntoView({ block: 'nearest' })
