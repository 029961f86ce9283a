/**
 * Wraps `run` so that its runs never overlap: a call during a run joins it, and gets its outcome. With `keyOf`, it joins
 * only a run of the same key.
 */
export function joinPending<Args extends unknown[], Result>(
  run: (...args: Args) => Promise<Result>,
  keyOf: (...args: Args) => string = () => '',
): (...args: Args) => Promise<Result> {
  const pending = new Map<string, Promise<Result>>();
  return (...args) => {
    const key = keyOf(...args);
    const joined = pending.get(key) ?? run(...args).finally(() => pending.delete(key));
    pending.set(key, joined);
    return joined;
  };
}
