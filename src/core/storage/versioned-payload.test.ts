/**
 * Checks which stored texts are accepted and in which order writes reach storage. The mocked
 * `setItem` returns a promise that stays pending until the test calls its `end`, so a write can be
 * held open or made to fail.
 */
const store = vi.hoisted(() => ({ writes: [] as { text: string; end: (error?: Error) => void }[] }));
vi.mock('@packages/platform/key-value-store', () => ({
  setItem: (_key: string, text: string) =>
    new Promise<void>((resolve, reject) =>
      store.writes.push({ text, end: (error) => (error ? reject(error) : resolve()) }),
    ),
}));

import { parseVersionedStoragePayload, setVersionedStoragePayload } from './versioned-payload';

type Greeting = { version: number; text: string };
const isGreeting = (value: unknown): value is Greeting => typeof (value as Greeting).text === 'string';

// For "null" the type test itself throws on reading `text`, which the parser turns into null. The
// version "2" fails because the comparison is strict.
it.each([
  [null, null],
  ['', null],
  ['null', null],
  ['[]', null],
  ['{"version":2,"text":1}', null],
  ['{"version":1,"text":"hi"}', null],
  ['{"version":"2","text":"hi"}', null],
  ['{"version":2,"text":"hi"}', { version: 2, text: 'hi' }],
])('reads %j as %j', (stored, expected) => {
  expect(parseVersionedStoragePayload(stored, 2, isGreeting)).toEqual(expected);
});

it('serialises writes to one key, and continues after a failed one', async () => {
  // A timer fires after the pending promise callbacks, so the queued write has started by then.
  const settled = () => new Promise((resolve) => setTimeout(resolve));
  const first = setVersionedStoragePayload('greeting', { version: 1 });
  const second = setVersionedStoragePayload('greeting', { version: 2 });
  void setVersionedStoragePayload('other', { version: 9 });
  // The second greeting waits for the first, while the other key starts at once.
  expect(store.writes.map((write) => write.text)).toEqual(['{"version":1}', '{"version":9}']);

  store.writes[0]!.end(new Error('full'));
  await expect(first).rejects.toThrow('full');
  await settled();
  expect(store.writes[2]!.text).toBe('{"version":2}');
  store.writes[2]!.end();
  await second;
});
