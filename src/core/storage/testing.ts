function fail(): never {
  throw new Error('disk error');
}

/** Replaces `localStorage` with an empty in-memory one whose next reads or writes can be made to fail. */
export function stubStore() {
  const texts = new Map<string, string>();
  const getItem = vi.fn<(key: string) => string | null>((key) => texts.get(key) ?? null);
  const setItem = vi.fn<(key: string, text: string) => void>((key, text) => void texts.set(key, text));
  vi.stubGlobal('localStorage', { getItem, setItem });

  const failNext = (method: typeof getItem | typeof setItem, times: number) => {
    for (let count = 0; count < times; count++) method.mockImplementationOnce(fail);
  };
  return {
    texts,
    writes: () => setItem.mock.calls.map(([, text]) => text),
    failReads: (times = 1) => failNext(getItem, times),
    failWrites: (times = 1) => failNext(setItem, times),
  };
}
