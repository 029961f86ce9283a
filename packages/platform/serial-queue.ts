/**
 * Each task starts once every earlier one has settled. Its outcome reaches its own caller only. The signal aborts as
 * soon as another task waits.
 */
export function createSerialQueue() {
  let tail: Promise<unknown> = Promise.resolve();
  let latest = new AbortController();

  return <Result>(task: (signal: AbortSignal) => Promise<Result>): Promise<Result> => {
    latest.abort();
    latest = new AbortController();
    const { signal } = latest;
    const result = tail.then(() => task(signal));
    tail = result.catch(() => {});
    return result;
  };
}
