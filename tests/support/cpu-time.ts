/** The CPU time of some work, in milliseconds. It hardly depends on how busy the computer is. */
export async function cpuTimeOf(work: () => unknown): Promise<number> {
  const begun = process.cpuUsage()
  await work()
  const { user, system } = process.cpuUsage(begun)
  return (user + system) / 1_000
}
