// The UI thread: a second context that gets nothing but what the worklets library serialises, as on a phone.

import { createEngine, withNoOpFallback } from './engine.mjs';

export function installWorklets(app, { report, later }) {
  const ui = createEngine();
  /** Maps each serialisable reference to a factory for its value in a given context. */
  const factories = new WeakMap();
  const toSerializable = (create, reference = { __serializableRef: true }) => (
    factories.set(reference, create),
    reference
  );
  const unpack = (reference, engine) => reference && factories.get(reference)(engine);
  const oncePerContext =
    (create, cache = new Map()) =>
    (engine) =>
      cache.get(engine) ?? cache.set(engine, create(engine)).get(engine);
  const maybeRetained = (create, shouldRetain) =>
    toSerializable(shouldRetain ? oncePerContext(create) : create);
  const constant = (value) => toSerializable(() => value);
  const list = (items) => (engine) => engine.global.Array.from(items, (item) => unpack(item, engine));
  const record = (fields) => (engine) =>
    engine.global.Object.fromEntries(
      Object.entries(fields).map(([key, field]) => [key, unpack(field, engine)]),
    );
  const worklet = (fields) =>
    toSerializable(oncePerContext((engine) => engine.global.__valueUnpacker(record(fields)(engine))));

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

  const synchronizables = new WeakMap();
  const synchronizableRef = (synchronizable) => {
    const create = (engine) =>
      engine.global.__synchronizableUnpacker(synchronizableRef(synchronizable), synchronizable.isFixed);
    const reference = toSerializable(create);
    synchronizables.set(reference, synchronizable);
    return reference;
  };
  const writeSynchronizable = (reference, value) => void (synchronizables.get(reference).value = value);

  function proxyFor(engine) {
    const readSynchronizable = (reference, { value, isFixed } = synchronizables.get(reference)) =>
      isFixed ? value : unpack(value, engine);
    const scalars = ['String', 'Number', 'Boolean', 'BigInt', 'Undefined', 'HostObject'];
    return withNoOpFallback({
      ...Object.fromEntries(scalars.map((kind) => [`createSerializable${kind}`, constant])),
      createSerializableNull: () => constant(null),
      createSerializableArray: (items, shouldRetain) => maybeRetained(list(items), shouldRetain),
      createSerializableObject: (fields, shouldRetain) => maybeRetained(record(fields), shouldRetain),
      createSerializableLEGACY: (fields) =>
        fields.__workletHash ? worklet(fields) : toSerializable(record(fields)),
      createSerializableWorklet: worklet,
      createSerializableSet: (items) => toSerializable((to) => new to.global.Set(list(items)(to))),
      createSerializableMap: (keys, values) =>
        toSerializable((to) => new to.global.Map(keys.map((key, index) => list([key, values[index]])(to)))),
      createSerializableRegExp: (source, flags) =>
        toSerializable((to) => new to.global.RegExp(source, flags)),
      createSerializableError: (_name, message) => toSerializable((to) => new to.global.Error(message)),
      createSerializableNonWorkletFunction(plain) {
        const create = (to) =>
          to === engine ? plain : toSerializable(create, to.global.__remoteFunctionUnpacker(plain.name));
        return toSerializable(create);
      },
      createShareable(id, initial, _isEager, asHost, asGuest) {
        const host = oncePerContext(() =>
          ui.global.__shareableHostUnpacker(unpack(initial, ui), unpack(asHost, ui)),
        );
        const create = (to) =>
          to === ui
            ? host(ui)
            : to.global.__shareableGuestUnpacker(id, toSerializable(create), unpack(asGuest, to));
        return toSerializable(create);
      },
      createSynchronizable: (value, isFixed) => synchronizableRef({ value, isFixed }),
      synchronizableGetDirty: readSynchronizable,
      synchronizableGetBlocking: readSynchronizable,
      synchronizableSetDirty: writeSynchronizable,
      synchronizableSetBlocking: writeSynchronizable,
      runOnUISync: callNow,
      runOnRuntimeSyncWithId: (_id, reference) => callNow(reference),
      scheduleOnRuntimeWithId: (_id, reference) => later(() => call(reference)),
      scheduleOnUI: (worklets, args) =>
        later(() => {
          const lists = unpack(args, ui);
          unpack(worklets, ui).forEach((job, index) => onUi(() => job(...lists[index])));
        }),
      scheduleOnRN(remote, args) {
        if (!factories.has(remote))
          throw new Error('scheduleOnRN got a function that was made on the UI thread');
        later(() => unpack(remote, app)(...(args ? unpack(args, app) : [])));
      },
      handlePromise: (settle, value) => later(() => unpack(settle, app)(unpack(value, app))),
      reportFatalErrorOnJS: (message, stack) => report({ message, stack }, 'UI thread'),
      loadUnpackersWithCode: (...parts) => parts.forEach((code, index) => index % 3 || ui.run(code)()),
    });
  }

  const proxy = proxyFor(ui);
  for (const [name, create] of Object.entries(proxy)) ui.global[`_${name}`] = create;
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
  app.global.__reanimatedModuleProxy = withNoOpFallback({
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
