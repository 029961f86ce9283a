/**
 * Wraps `run` so that its runs never overlap. Calls during a run coalesce into one more run, which therefore reads the
 * latest state. Where every call needs a run of its own, use `createSerialQueue`.
 */
export function runInTurn(run: () => Promise<void>): () => Promise<void> {
  let latest = Promise.resolve();
  let waiting: Promise<void> | undefined;

  const begin = () => {
    waiting = undefined;
    return run();
  };
  return () => {
    if (!waiting) latest = waiting = latest.then(begin, begin);
    return waiting;
  };
}
