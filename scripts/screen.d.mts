export function startScreen(options?: { own?: boolean }): Promise<() => void>
