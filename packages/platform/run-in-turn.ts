/**
 * One run at a time. A call during a run has it run once more afterwards, and calls that come before that run has
 * begun share it: it will find everything as the last of them left it.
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
