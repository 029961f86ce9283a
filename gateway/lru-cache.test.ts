import { createLruCache } from './lru-cache.ts';

it('creates a value once, and evicts the least recently used one', () => {
  const cache = createLruCache<object>(2);
  const created: string[] = [];
  for (const key of ['a', 'b', 'a', 'c', 'a', 'b']) cache(key, () => ({ index: created.push(key) }));
  expect(created).toEqual(['a', 'b', 'c', 'b']);
});
