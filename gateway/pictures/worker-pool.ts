import { parentPort, Worker } from 'node:worker_threads';

type Result = { bytes: Uint8Array } | { error: string };
type Job<Task> = { task: Task; resolve: (bytes: Buffer) => void; reject: (reason: Error) => void };

/**
 * A pool of worker threads that run the given script, one task at a time each. Workers start on demand and do not keep
 * the process alive.
 */
export function createWorkerPool<Task>(script: URL, maxWorkers: number): (task: Task) => Promise<Buffer> {
  const queue: Job<Task>[] = [];
  const idle: Worker[] = [];
  let workerCount = 0;

  const startWorker = (): Worker => {
    workerCount++;
    return new Worker(script);
  };

  const runNext = (): void => {
    if (queue.length === 0) return;
    const worker = idle.pop() ?? (workerCount < maxWorkers ? startWorker() : undefined);
    const job = worker && queue.shift();
    if (!job) return;
    const detach = (): void => {
      worker.off('message', onMessage);
      worker.off('error', onError);
      worker.unref();
    };
    const onMessage = (result: Result): void => {
      detach();
      idle.push(worker);
      if ('bytes' in result) job.resolve(Buffer.from(result.bytes));
      else job.reject(new Error(result.error));
      runNext();
    };
    const onError = (error: unknown): void => {
      detach();
      workerCount--;
      job.reject(error instanceof Error ? error : new Error(String(error)));
      runNext();
    };
    worker.ref();
    worker.on('message', onMessage);
    worker.on('error', onError);
    worker.postMessage(job.task);
  };

  return (task) =>
    new Promise((resolve, reject) => {
      queue.push({ task, resolve, reject });
      runNext();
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
