import styles from './phase-progress.module.css'

interface PhaseProgressProps {
  /** The accessible name. */
  label: string
  /** Names of the phases, in order. */
  phases: readonly string[]
  current: number
  tone: 'busy' | 'ok' | 'bad'
  /** The current activity. */
  line: string
  /** The elapsed time. */
  time: string
  /** Null while unknown. With the tone `busy`, 100 means that only work of unknown length is left. */
  percent: number | null
}

/** A progress bar with named phases, for tasks that take minutes. */
export function PhaseProgress({ label, phases, current, tone, line, time, percent }: PhaseProgressProps) {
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
        <div role="progressbar" aria-label={label} aria-valuenow={percent}>
          <i style={{ width: `${percent}%` }} />
        </div>
      )}
    </div>
  )
}
