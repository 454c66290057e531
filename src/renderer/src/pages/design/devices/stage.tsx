import type { ReactNode } from 'react'
import { Icon, Sentence } from '../../../controls'
import { LogoMark } from '../../../welcome/logo-mark'
import styles from './stage.module.css'

interface StageProps {
  title: string
  hint?: string
  steps?: readonly string[]
  /** The step under way, from 0. */
  step?: number
  /** The last thing that was said of it. */
  log?: string
  /** Nothing is under way. */
  idle?: boolean
  /** What can be done, at its end. */
  children?: ReactNode
}

/** Fills the phone's screen while there is no device to show. */
export function Stage({ title, hint, steps = [], step = 0, log, idle = false, children }: StageProps) {
  return (
    <div role="status" className={styles.stage} data-theme="light" data-idle={idle || undefined}>
      <i className={styles.light} />
      <i className={styles.light} />
      <i className={styles.light} />
      <div className={styles.content}>
        <span className={styles.tile}>
          <LogoMark size={30} />
        </span>
        <h2>{title}</h2>
        {hint && (
          <p className={styles.hint}>
            <Sentence>{hint}</Sentence>
          </p>
        )}
        {!idle && <Bar label={title} share={steps.length > 0 ? shareDone(step, steps.length) : null} />}
        {steps.length > 0 && (
          <ol className={styles.steps}>
            {steps.map((label, index) => (
              <li key={label} data-state={index < step ? 'done' : index === step ? 'current' : 'pending'}>
                {index < step ? <Icon name="check" size={13} /> : <i />}
                {label}
              </li>
            ))}
          </ol>
        )}
        {/* A step begins by saying its name, which stands above already. */}
        {log && log !== steps[step] && (
          <code className={styles.log} aria-live="off" title={log}>
            {percentFirst(log)}
          </code>
        )}
        {children}
      </div>
    </div>
  )
}

/** The end of a long line is cut off, and tools write how far they are behind a bar of signs. */
function percentFirst(line: string): string {
  const [, before = '', percent, after = ''] =
    /^(?:\[[=\s]*\])?(.*?):?\s*\b(\d{1,3}(?:\.\d+)?\s?%)(.*)$/.exec(line) ?? []
  return percent ? [percent, before.trim(), after.trim()].filter(Boolean).join(' ') : line
}

/** The middle of the step under way, in percent. */
const shareDone = (step: number, steps: number) => Math.max(8, Math.min(100, ((step + 0.5) / steps) * 100))

function Bar({ label, share }: { label: string; share: number | null }) {
  return (
    <div
      role="progressbar"
      aria-label={label}
      aria-valuenow={share === null ? undefined : Math.round(share)}
      className={styles.bar}
    >
      <i style={share === null ? undefined : { width: `${share}%` }} />
    </div>
  )
}
