/**
 * The timers of JavaScript. Android fires them on the frames of an activity in front, or of a headless task
 * (JavaTimerManager.kt). What comes due meanwhile waits for `resume`.
 */
export function createTimers(guarded, isPaused) {
  const due = new Map();
  const start =
    (set) =>
    (work, delay, ...args) => {
      const fire = guarded(work, args);
      const id = +set(() => (isPaused() ? due.set(id, fire) : fire()), delay);
      return id;
    };
  function stop(id) {
    clearTimeout(id);
    due.delete(id);
  }
  const startOnce = start(setTimeout);
  return {
    functions: {
      setTimeout: startOnce,
      setInterval: start((fire, delay) => setInterval(() => fire(), delay).unref()),
      requestAnimationFrame: (work) => startOnce(() => work(performance.now()), 16),
      clearTimeout: stop,
      clearInterval: stop,
      cancelAnimationFrame: stop,
    },
    resume() {
      for (const [id, fire] of due) {
        due.delete(id);
        fire();
      }
    },
  };
}
