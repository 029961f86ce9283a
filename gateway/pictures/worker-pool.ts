import { parentPort, Worker } from 'node:worker_threads';

type Result = { bytes: Uint8Array } | { error: string };
type Order<Task> = { task: Task; resolve: (bytes: Buffer) => void; reject: (reason: Error) => void };

/**
 * A pool of worker threads that run the given script, one task at a time each. Workers start on demand and do not keep
 * the process alive.
 */
export function createWorkerPool<Task>(script: URL, places: number): (task: Task) => Promise<Buffer> {
  const orders: Order<Task>[] = [];
  const idle: Worker[] = [];
  let hired = 0;

  const hire = (): Worker => {
    hired++;
    return new Worker(script);
  };

  const assign = (): void => {
    if (orders.length === 0) return;
    const worker = idle.pop() ?? (hired < places ? hire() : undefined);
    const order = worker && orders.shift();
    if (!order) return;
    const finish = (): void => {
      worker.off('message', deliver);
      worker.off('error', fail);
      worker.unref();
    };
    const deliver = (result: Result): void => {
      finish();
      idle.push(worker);
      if ('bytes' in result) order.resolve(Buffer.from(result.bytes));
      else order.reject(new Error(result.error));
      assign();
    };
    const fail = (error: unknown): void => {
      finish();
      hired--;
      order.reject(error instanceof Error ? error : new Error(String(error)));
      assign();
    };
    worker.ref();
    worker.on('message', deliver);
    worker.on('error', fail);
    worker.postMessage(order.task);
  };

  return (task) =>
    new Promise((resolve, reject) => {
      orders.push({ task, resolve, reject });
      assign();
    });
}

/** The worker's side: handles each task that the pool sends. */
export function handleTasks<Task>(work: (task: Task) => Promise<Uint8Array>): void {
  parentPort?.on('message', (task: Task) => {
    work(task).then(
      (bytes) => parentPort?.postMessage({ bytes }),
      (error: unknown) => parentPort?.postMessage({ error: String(error) }),
    );
  });
}
