/** Measures the CPU time of a function in milliseconds, which hardly depends on the load of the computer. */
export async function measureCpuTime(work: () => unknown): Promise<number> {
  const start = process.cpuUsage()
  await work()
  const { user, system } = process.cpuUsage(start)
  return (user + system) / 1_000
}
