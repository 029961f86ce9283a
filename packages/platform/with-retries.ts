/** Repeats work that fails, after each of the pauses in turn. Rejects with the last error. */
export async function withRetries<Result>(
  work: () => Promise<Result>,
  [pauseMs, ...laterPausesMs]: readonly number[],
): Promise<Result> {
  try {
    return await work();
  } catch (error) {
    if (pauseMs === undefined) throw error;
  }
  await new Promise((resolve) => setTimeout(resolve, pauseMs));
  return withRetries(work, laterPausesMs);
}
