/** Each task starts once every earlier one has settled. Its outcome reaches its own caller only. */
export function createSerialQueue() {
  let tail: Promise<unknown> = Promise.resolve();
  return <Result>(task: () => Promise<Result>): Promise<Result> => {
    const result = tail.then(task);
    tail = result.catch(() => {});
    return result;
  };
}
