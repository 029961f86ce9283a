/*
 * Checks that three simultaneous reads of a missing file run one render and fail together, and
 * that the failure is not remembered: the next read renders again.
 */
import { cached } from './disk-cache.ts';

it('shares one render among concurrent callers, and retries after a failure', async () => {
  const render = vi.fn<() => Promise<Buffer>>().mockRejectedValue(new Error('render failed'));
  const read = () => cached('maps', 'never-made.png', render);
  const results = await Promise.allSettled([read(), read(), read()]);
  expect(results.map(({ status }) => status)).toEqual(['rejected', 'rejected', 'rejected']);
  expect(render).toHaveBeenCalledTimes(1);
  await expect(read()).rejects.toThrow('render failed');
  expect(render).toHaveBeenCalledTimes(2);
});
