/*
 * Runs the pool against real threads whose script is inlined as a data URL, mixing successes,
 * reported errors and crashes in one batch.
 */
import { createWorkerPool } from './worker-pool.ts';

/** A worker that echoes its task, rejects on "fail" and crashes on "crash". */
const script = new URL(
  `data:text/javascript,${encodeURIComponent(`
    import { parentPort } from 'node:worker_threads';
    parentPort.on('message', (task) => {
      if (task === 'crash') throw new Error('broken');
      parentPort.postMessage(task === 'fail' ? { error: 'refused' } : { bytes: Buffer.from(task) });
    });
  `)}`,
);

describe('the worker pool', () => {
  it('runs more tasks than it has workers, and survives a failed task and a crashed worker', async () => {
    const pool = createWorkerPool<string>(script, 2);
    const tasks = ['a', 'fail', 'b', 'crash', 'c', 'crash', 'd', 'e'];
    const results = await Promise.allSettled(tasks.map((task) => pool(task)));
    const outcomes = results.map((result) =>
      result.status === 'fulfilled' ? result.value.toString() : (result.reason as Error).message,
    );
    expect(outcomes).toEqual(['a', 'refused', 'b', 'broken', 'c', 'broken', 'd', 'e']);
    // Two crashes equal the limit of two workers, so this settles only if crashed workers no
    // longer count and a replacement can start.
    expect((await pool('later')).toString()).toBe('later');
  });
});
