// Builds each native module from what its sources declare. A module or method that is not linked does not exist,
// a call with the wrong type of argument throws, and a method without a result in services.mjs returns undefined.

import { setImmediate as nextTurn } from 'node:timers/promises';
import { describeExpoModule, describeTurboModule } from './linked.mjs';

const KINDS = { String: 'string', Boolean: 'boolean', Number: 'number', Double: 'number', Int32: 'number' };

export function installNativeModules({ global, copy }, { turbo, expo }, settings, { calls, report }) {
  function build(target, moduleName, methods, defaults) {
    const results = { ...defaults, ...settings.results[moduleName] };
    Object.assign(target, results);
    for (const { name, params = [], isAsync } of methods) {
      target[name] = (...args) => {
        calls.push({ module: moduleName, method: name, args });
        params.forEach(({ name: parameter, optional, typeAnnotation: { type } }, index) => {
          const kind = KINDS[type.replace('TypeAnnotation', '')];
          if (!kind || typeof args[index] === kind || (optional && args[index] === undefined)) return;
          const error = new global.Error(`${moduleName}.${name}: ${parameter} must be a ${kind}`);
          report(error); // Also when the caller swallows it.
          throw error;
        });
        if (!isAsync) return copy(results[name]?.(...args));
        return global.Promise.resolve(nextTurn())
          .then(() => results[name]?.(...args))
          .then(copy);
      };
    }
    return target;
  }
  /** Creates each module on first access. */
  const registry = (create) =>
    new Proxy(
      {},
      { get: (modules, name) => (typeof name === 'string' ? (modules[name] ??= create(name)) : undefined) },
    );

  global.nativeModuleProxy = registry((name) => {
    const methods = describeTurboModule(name);
    if (!methods) return null;
    if (turbo[name]?.isRaw) return turbo[name];
    const constants = copy(turbo[name]?.constants ?? {});
    return Object.assign(build({}, name, methods, turbo[name]), constants, { getConstants: () => constants });
  });

  class EventEmitter {
    #listeners = new Set();
    addListener(event, listener) {
      const entry = { event, listener };
      this.#listeners.add(entry);
      return { remove: () => this.#listeners.delete(entry) };
    }
    emit(name, data) {
      for (const { event, listener } of this.#listeners) if (event === name) listener(copy(data));
    }
    release() {}
  }
  class SharedObject extends EventEmitter {}
  const expoResults = expo(SharedObject);
  global.expo = {
    EventEmitter,
    SharedObject,
    SharedRef: SharedObject,
    NativeModule: EventEmitter,
    uuidv4: () => crypto.randomUUID(),
    modules: registry((name) => {
      if (settings.ownModules[name]) return Object.assign(new EventEmitter(), settings.ownModules[name]);
      const declared = describeExpoModule(name);
      return declared && build(new EventEmitter(), name, declared.methods, expoResults[name]);
    }),
    getViewConfig(name) {
      const { props, events } = settings.ownModules[name]?.view ?? describeExpoModule(name);
      return {
        validAttributes: Object.fromEntries(props.map((prop) => [prop, true])),
        directEventTypes: Object.fromEntries(
          events.map((on) => [`top${on.slice(2)}`, { registrationName: on }]),
        ),
      };
    },
  };
}
