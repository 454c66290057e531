/** How many milliseconds of a processor some work takes, however long a busy computer lets it wait for one. */
export async function effortOf(work: () => unknown): Promise<number> {
  const begun = process.cpuUsage()
  await work()
  const { user, system } = process.cpuUsage(begun)
  return (user + system) / 1_000
}
