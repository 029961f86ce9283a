/** Wraps `run` so that its runs never overlap: a call during a run joins it, and gets its outcome. */
export function joinPending<Result>(run: () => Promise<Result>): () => Promise<Result> {
  let pending: Promise<Result> | undefined;
  return () =>
    (pending ??= run().finally(() => {
      pending = undefined;
    }));
}
