import type { ReactNode } from 'react'
import { t } from '#i18n/translate'
import { BidiText, Icon } from '#window/controls'
import { LogoMark } from '../../../welcome/logo-mark'
import styles from './stage.module.css'

interface StageProps {
  title: string
  hint?: string
  steps?: readonly string[]
  /** Index of the current step in `steps`. */
  step?: number
  /** Last line of output, which may contain a percentage. */
  log?: string
  /** Whether nothing is running, so that no progress bar is shown. */
  idle?: boolean
  /** Buttons and errors, shown below the text. */
  children?: ReactNode
}

/** Placeholder on the phone's screen while there is no device to show, with the progress of setting one up. */
export function Stage({ title, hint, steps = [], step = 0, log = '', idle = false, children }: StageProps) {
  const { percent, text } = parseProgress(log)
  return (
    <div role="status" className={styles.stage} data-theme="light" data-idle={idle || undefined}>
      <i className={styles.light} />
      <i className={styles.light} />
      <i className={styles.light} />
      <div className={styles.content}>
        <span className={styles.tile}>
          <i className={styles.ring} />
          <LogoMark size={30} />
        </span>
        <h2>{title}</h2>
        {hint && (
          <p className={styles.hint}>
            <BidiText>{hint}</BidiText>
          </p>
        )}
        {!idle && <Bar label={title} percent={percent} />}
        {steps.length > 0 && (
          <ol className={styles.steps}>
            {steps.map((label, index) => (
              <li key={label} data-state={getStepState(index, step)}>
                {index < step ? <Icon name="check" size={13} /> : <i />}
                {t(label)}
              </li>
            ))}
          </ol>
        )}
        {/* Each step first logs its own name, which the list above already shows. */}
        {log && log !== steps[step] && (
          <code className={styles.log} aria-live="off" title={log}>
            {text}
          </code>
        )}
        {children}
      </div>
    </div>
  )
}

function getStepState(index: number, currentIndex: number): 'done' | 'current' | 'pending' {
  if (index < currentIndex) return 'done'
  return index === currentIndex ? 'current' : 'pending'
}

/** Extracts the percentage from a line of output, and moves it to the front, as the end of a long line is cut off. */
function parseProgress(line: string): { percent: number | null; text: string } {
  // Some tools print a bar such as [===  ] before the percentage.
  const lineWithoutBar = line.replace(/^\[[=\s]*\]/, '')
  const [, before = '', percent, after = ''] = /^(.*?)\b(\d{1,3}(?:\.\d+)?\s?%)(.*)$/.exec(lineWithoutBar) ?? []
  if (!percent) return { percent: null, text: line }
  return {
    percent: Math.min(100, Number.parseFloat(percent)),
    text: [percent, before.replace(/:\s*$/, '').trim(), after.trim()].filter(Boolean).join(' '),
  }
}

/** Progress bar of the current step. Without a percentage, it is indeterminate. */
function Bar({ label, percent }: { label: string; percent: number | null }) {
  return (
    <div
      role="progressbar"
      aria-label={label}
      aria-valuenow={percent === null ? undefined : Math.round(percent)}
      className={styles.bar}
    >
      <i style={percent === null ? undefined : { width: `${percent}%` }} />
    </div>
  )
}
