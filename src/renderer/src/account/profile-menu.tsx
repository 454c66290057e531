import { useId, useRef, useState } from 'react'
import { t } from '#i18n/translate'
import type { Session } from '#shared/account'
import type { ClaudeUsageSummary } from '#shared/app-state'
import { Icon, Menu } from '#window/controls'
import { TabIcon } from '../sidebar/tab-icons'
import { ClaudeUsage } from './claude-usage'
import styles from './profile-menu.module.css'

interface ProfileMenuProps {
  session: Session
  onSettings: () => void
  onSignOut: () => void
}

const PLACEMENT = { side: 'above', align: 'start', gap: 8 } as const

/** The merchant's name at the bottom of the sidebar, which opens the account menu. */
export function ProfileMenu({ session, onSettings, onSignOut }: ProfileMenuProps) {
  const [isOpen, setIsOpen] = useState(false)
  // Kept while the menu is closed: the previous usage is shown until the new data is loaded.
  const [usage, setUsage] = useState<ClaudeUsageSummary | null>(null)
  const anchor = useRef<HTMLDivElement>(null)
  const usageId = useId()

  function toggle() {
    setIsOpen(!isOpen)
    if (!isOpen) void window.tessly.claude.usage().then(setUsage)
  }

  function choose(action: () => void) {
    setIsOpen(false)
    action()
  }

  return (
    <div ref={anchor}>
      <button type="button" className={styles.button} aria-haspopup="menu" aria-expanded={isOpen} onClick={toggle}>
        <Avatar session={session} />
        <span className={styles.name}>{session.name || session.email}</span>
        <Icon name="chevron-down" size={14} />
      </button>
      {isOpen && (
        <Menu
          anchor={anchor}
          placement={PLACEMENT}
          label={t('Profile')}
          describedBy={usageId}
          className={styles.menu}
          onClose={() => setIsOpen(false)}
        >
          <div className={styles.head}>
            <Avatar session={session} large />
            <div>
              <strong>{session.name || t('Your account')}</strong>
              <span>{session.email}</span>
            </div>
          </div>
          <ClaudeUsage id={usageId} usage={usage} />
          <div className={styles.items}>
            <button type="button" role="menuitem" tabIndex={-1} onClick={() => choose(onSettings)}>
              <TabIcon tab="settings" />
              {t('Settings')}
            </button>
            <button type="button" role="menuitem" tabIndex={-1} onClick={() => choose(onSignOut)}>
              <Icon name="sign-out" size={17} />
              {t('Sign out')}
            </button>
          </div>
        </Menu>
      )}
    </div>
  )
}

function Avatar({ session, large }: { session: Session; large?: boolean }) {
  const name = session.name?.trim() || session.email.trim()
  // Not `name[0]`, which would be half of an emoji.
  const initial = [...name][0] ?? '?'
  return (
    <span className={styles.avatar} data-large={large} aria-hidden="true">
      {initial.toUpperCase()}
    </span>
  )
}
