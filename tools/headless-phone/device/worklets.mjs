// The UI thread: a second context that gets nothing but what the worklets library serialises, as on a phone.

import { createEngine, lenient } from './engine.mjs';

export function installWorklets(app, { report, later }) {
  const ui = createEngine();
  /** Maps each serialisable reference to a factory for its value in a given context. */
  const makers = new WeakMap();
  const refer = (make, reference = { __serializableRef: true }) => (makers.set(reference, make), reference);
  const unpack = (reference, engine) => reference && makers.get(reference)(engine);
  const once =
    (make, made = new Map()) =>
    (engine) =>
      made.get(engine) ?? made.set(engine, make(engine)).get(engine);
  const kept = (make, isKept) => refer(isKept ? once(make) : make);
  const constant = (value) => refer(() => value);
  const list = (items) => (engine) => engine.global.Array.from(items, (item) => unpack(item, engine));
  const record = (fields) => (engine) =>
    engine.global.Object.fromEntries(
      Object.entries(fields).map(([key, field]) => [key, unpack(field, engine)]),
    );
  const worklet = (fields) => refer(once((engine) => engine.global.__valueUnpacker(record(fields)(engine))));

  const jobs = [];
  const drain = () => {
    while (jobs.length > 0) jobs.shift()();
  };
  let depth = 0;
  /** On a phone, an error on the UI thread ends the application. */
  function onUi(work) {
    try {
      depth++;
      const result = work();
      if (depth === 1) drain();
      return result;
    } catch (error) {
      report(error, 'UI thread');
    } finally {
      depth--;
    }
  }
  const call = (reference, ...args) => onUi(() => unpack(reference, ui)(...args));
  const callNow = (reference) => unpack(call(reference), app);

  const cells = new WeakMap();
  const cellReference = (cell) => {
    const make = (engine) => engine.global.__synchronizableUnpacker(cellReference(cell), cell.isFixed);
    const reference = refer(make);
    cells.set(reference, cell);
    return reference;
  };
  const writeCell = (reference, value) => void (cells.get(reference).value = value);

  function proxyFor(engine) {
    const readCell = (reference, { value, isFixed } = cells.get(reference)) =>
      isFixed ? value : unpack(value, engine);
    const scalars = ['String', 'Number', 'Boolean', 'BigInt', 'Undefined', 'HostObject'];
    return lenient({
      ...Object.fromEntries(scalars.map((kind) => [`createSerializable${kind}`, constant])),
      createSerializableNull: () => constant(null),
      createSerializableArray: (items, isKept) => kept(list(items), isKept),
      createSerializableObject: (fields, isKept) => kept(record(fields), isKept),
      createSerializableLEGACY: (fields) => (fields.__workletHash ? worklet(fields) : refer(record(fields))),
      createSerializableWorklet: worklet,
      createSerializableSet: (items) => refer((to) => new to.global.Set(list(items)(to))),
      createSerializableMap: (keys, values) =>
        refer((to) => new to.global.Map(keys.map((key, index) => list([key, values[index]])(to)))),
      createSerializableRegExp: (source, flags) => refer((to) => new to.global.RegExp(source, flags)),
      createSerializableError: (_name, message) => refer((to) => new to.global.Error(message)),
      createSerializableNonWorkletFunction(plain) {
        const make = (to) =>
          to === engine ? plain : refer(make, to.global.__remoteFunctionUnpacker(plain.name));
        return refer(make);
      },
      createShareable(id, initial, _isEager, asHost, asGuest) {
        const host = once(() => ui.global.__shareableHostUnpacker(unpack(initial, ui), unpack(asHost, ui)));
        const make = (to) =>
          to === ui ? host(ui) : to.global.__shareableGuestUnpacker(id, refer(make), unpack(asGuest, to));
        return refer(make);
      },
      createSynchronizable: (value, isFixed) => cellReference({ value, isFixed }),
      synchronizableGetDirty: readCell,
      synchronizableGetBlocking: readCell,
      synchronizableSetDirty: writeCell,
      synchronizableSetBlocking: writeCell,
      runOnUISync: callNow,
      runOnRuntimeSyncWithId: (_id, reference) => callNow(reference),
      scheduleOnRuntimeWithId: (_id, reference) => later(() => call(reference)),
      scheduleOnUI: (worklets, args) =>
        later(() => {
          const lists = unpack(args, ui);
          unpack(worklets, ui).forEach((job, index) => onUi(() => job(...lists[index])));
        }),
      scheduleOnRN(remote, args) {
        if (!makers.has(remote))
          throw new Error('scheduleOnRN got a function that was made on the UI thread');
        later(() => unpack(remote, app)(...(args ? unpack(args, app) : [])));
      },
      handlePromise: (settle, value) => later(() => unpack(settle, app)(unpack(value, app))),
      reportFatalErrorOnJS: (message, stack) => report({ message, stack }, 'UI thread'),
      loadUnpackersWithCode: (...parts) => parts.forEach((code, index) => index % 3 || ui.run(code)()),
    });
  }

  const proxy = proxyFor(ui);
  for (const [name, make] of Object.entries(proxy)) ui.global[`_${name}`] = make;
  Object.assign(ui.global, {
    global: ui.global,
    performance: { now: () => performance.now() },
    HermesInternal: { enqueueJob: (job) => jobs.push(job) },
    _WORKLET: true,
    __DEV__: false,
    __RUNTIME_KIND: 2,
    __RUNTIME_NAME: 'UI',
    __workletsModuleProxy: proxy,
    __drainMicrotasks: drain,
    __nativeRequestAnimationFrame: (frame) => later(() => onUi(() => frame(performance.now())), 16),
    _createSerializableSynchronizable: (reference) => reference,
    _getAnimationTimestamp: () => performance.now(),
    _maybeFlushUIUpdatesQueue() {},
  });

  /** Listeners for the events of views that run on the UI thread. */
  const listeners = new Map();
  let lastId = 0;
  app.global.__reanimatedModuleProxy = lenient({
    registerEventHandler: (handler, name, tag) => (listeners.set(++lastId, { handler, name, tag }), lastId),
    unregisterEventHandler: (id) => listeners.delete(id),
    getSettledUpdates: () => [],
  });
  return {
    global: ui.global,
    module: { installTurboModule: () => void (app.global.__workletsModuleProxy = proxyFor(app)) },
    emit(viewTag, eventName, data) {
      for (const { handler, name, tag } of Array.from(listeners.values()))
        if (name === eventName && tag === viewTag)
          call(handler, performance.now(), ui.copy({ ...data, eventName }));
    },
  };
}
