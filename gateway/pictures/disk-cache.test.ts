import { cached } from './disk-cache.ts';

it('shares one render among concurrent callers, and retries after a failure', async () => {
  const make = vi.fn<() => Promise<Buffer>>().mockRejectedValue(new Error('out of paint'));
  const ask = () => cached('maps', 'never-made.png', make);
  const results = await Promise.allSettled([ask(), ask(), ask()]);
  expect(results.map(({ status }) => status)).toEqual(['rejected', 'rejected', 'rejected']);
  expect(make).toHaveBeenCalledTimes(1);
  await expect(ask()).rejects.toThrow('out of paint');
  expect(make).toHaveBeenCalledTimes(2);
});
