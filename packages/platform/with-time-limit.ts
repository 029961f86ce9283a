export class TimeLimitError extends Error {}

/** Rejects when `work` has not settled within `limitMs`. The work is not cancelled; its late result is ignored. */
export async function withTimeLimit<Result>(
  name: string,
  limitMs: number,
  work: Promise<Result>,
  createError: () => Error = () => new TimeLimitError(`${name} timed out after ${limitMs}ms`),
): Promise<Result> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const limit = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(createError()), limitMs);
  });
  try {
    return await Promise.race([work, limit]);
  } finally {
    clearTimeout(timer);
  }
}
