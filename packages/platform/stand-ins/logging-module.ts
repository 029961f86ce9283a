import { simulateNativeCall, onPhoneAction } from '../browser-phone';

/** The result of each asynchronous method of a module, by method name. */
export type Results<Module> = {
  [Call in keyof Module]?: Module[Call] extends (...values: never[]) => Promise<infer Result>
    ? Result
    : never;
};

const events = {
  onConsentChange: (listener: () => void) =>
    onPhoneAction('change', (part) => {
      if ('consent' in part || 'identity' in part) listener();
    }),
  onSignificantLocationChange: (listener: () => void) => onPhoneAction('moveSignificantly', listener),
};

/** A module that has every method: it logs each call and resolves to the value given under the method's name. */
export function createLoggingModule<Module>(service: string, getResults: () => Results<Module>): Module {
  const addListener = (event: keyof typeof events, listener: () => void) => ({
    remove: events[event](listener),
  });
  const operation =
    (call: string) =>
    (...values: unknown[]) =>
      simulateNativeCall(service, call, values.length > 1 ? values : values[0], () =>
        Reflect.get(getResults(), call),
      );
  return new Proxy({} as Module & object, {
    get: (_, call: string) => (call === 'addListener' ? addListener : operation(call)),
  });
}
