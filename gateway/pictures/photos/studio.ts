/*
 * Spreads paintings over a limited number of worker threads. A call queues an order, and `assign`
 * pairs the oldest one with an idle painter or a newly hired one. It runs again after each answer
 * or error, which is how waiting orders get their turn.
 */
import { Worker } from 'node:worker_threads';
import type { Painting } from './paint.ts';

type Result = { jpeg: Uint8Array } | { error: string };
type Order = { painting: Painting; resolve: (jpeg: Buffer) => void; reject: (reason: Error) => void };

export type Studio = (painting: Painting) => Promise<Buffer>;

/** Painters in threads of their own. They come when there is work, and stay for more without keeping the program alive. */
export const openStudio = (places: number): Studio => {
  const orders: Order[] = [];
  const idle: Worker[] = [];
  let hired = 0;

  const assign = (): void => {
    if (orders.length === 0) return;
    const painter = idle.pop() ?? (hired < places ? hire() : undefined);
    const order = painter && orders.shift();
    if (!order) return;
    // The listeners belong to a single order. Left in place, they would also react to the
    // painter's next one.
    const finish = (): void => {
      painter.off('message', deliver);
      painter.off('error', fail);
      painter.unref();
    };
    const deliver = (result: Result): void => {
      finish();
      idle.push(painter);
      if ('jpeg' in result) order.resolve(Buffer.from(result.jpeg));
      else order.reject(new Error(result.error));
      assign();
    };
    const fail = (error: unknown): void => {
      finish();
      // An uncaught error ends the thread, so its place is freed and the painter does not return
      // to `idle`. A painter that answers with an `error` result stays in use.
      hired--;
      order.reject(error instanceof Error ? error : new Error(String(error)));
      assign();
    };
    painter.ref();
    painter.on('message', deliver);
    painter.on('error', fail);
    painter.postMessage(order.painting);
  };

  const hire = (): Worker => {
    hired++;
    return new Worker(new URL('painter.ts', import.meta.url));
  };

  return (painting) =>
    new Promise((resolve, reject) => {
      orders.push({ painting, resolve, reject });
      assign();
    });
};
