/*
 * Checks that a crew of two threads settles eight tasks in the order they were given, whether a
 * task succeeds, is refused or breaks its thread.
 */
import { openCrew } from './crew.ts';

/** A thread that echoes its task, fails politely on "fail" and breaks on "crash". */
const script = new URL(
  `data:text/javascript,${encodeURIComponent(`
    import { parentPort } from 'node:worker_threads';
    parentPort.on('message', (task) => {
      if (task === 'crash') throw new Error('broken');
      parentPort.postMessage(task === 'fail' ? { error: 'refused' } : { bytes: Buffer.from(task) });
    });
  `)}`,
);

describe('crew', () => {
  it('answers more tasks than it has threads, and goes on after a failed and a broken one', async () => {
    const crew = openCrew<string>(script, 2);
    const tasks = ['a', 'fail', 'b', 'crash', 'c', 'crash', 'd', 'e'];
    const results = await Promise.allSettled(tasks.map((task) => crew(task)));
    const told = results.map((result) =>
      result.status === 'fulfilled' ? result.value.toString() : (result.reason as Error).message,
    );
    expect(told).toEqual(['a', 'refused', 'b', 'broken', 'c', 'broken', 'd', 'e']);
    // An uncaught error ends a worker thread, so the two crashes have used up both original
    // threads. An answer here needs a thread started after them.
    expect((await crew('later')).toString()).toBe('later');
  });
});
