/** Returns a get-or-create function. Beyond `maxSize` entries, the least recently used one is evicted. */
export function createLruCache<Value extends object>(maxSize: number) {
  const entries = new Map<string, Value>();
  return (key: string, create: () => Value): Value => {
    const value = entries.get(key) ?? create();
    // A Map iterates in insertion order, so re-inserting makes this key the last to be evicted.
    entries.delete(key);
    entries.set(key, value);
    if (entries.size > maxSize) entries.delete(entries.keys().next().value!);
    return value;
  };
}
