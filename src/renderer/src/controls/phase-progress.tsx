import styles from './phase-progress.module.css'

interface PhaseProgressProps {
  /** Its name for assistive technology. */
  label: string
  /** What comes one after the other. */
  phases: readonly string[]
  current: number
  tone?: 'busy' | 'ok' | 'bad'
  /** What happens now. */
  line: string
  /** The time so far. */
  time: string
  /** How much is done; null while nobody knows. At 100 and still busy, all that can be counted is done. */
  percent: number | null
}

/** How far something has come that takes minutes. */
export function PhaseProgress({ label, phases, current, tone = 'busy', line, time, percent }: PhaseProgressProps) {
  const isOpenEnded = tone === 'busy' && percent === 100
  return (
    <div className={styles.progress} data-tone={tone}>
      <ol aria-label={label}>
        {phases.map((phase, index) => (
          <li
            key={phase}
            aria-current={index === current ? 'step' : undefined}
            data-passed={index < current || undefined}
          >
            {phase}
          </li>
        ))}
      </ol>
      <p>
        <span>{line}</span>
        <span>{time}</span>
      </p>
      {percent !== null && (
        <div role="progressbar" aria-label={label} aria-valuenow={isOpenEnded ? undefined : percent}>
          <i style={{ width: `${percent}%` }} />
        </div>
      )}
    </div>
  )
}
