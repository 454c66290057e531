interface HealthPanelProps {
  /** The page that it stands on: each shows what matters there. */
  where: 'build' | 'publish' | 'updates'
}

/** What works and what keeps the current store's app from being built and sent, with a way to mend each point. */
export function HealthPanel(_: HealthPanelProps) {
  return null
}
