// A VM context limited to what Hermes offers: no DOM, no Node globals, a reduced Intl.

import { createContext, runInContext } from 'node:vm';

/** What Node 24 has and Hermes 260318099 lacks. Compare again when React Native brings a newer one. */
const MISSING_IN_HERMES = `Array.prototype.toSorted Array.fromAsync RegExp.escape Math.f16round Float16Array JSON.rawJSON
  ArrayBuffer.prototype.transfer ArrayBuffer.prototype.resize ArrayBuffer.prototype.resizable
  ArrayBuffer.prototype.maxByteLength Int8Array.prototype.__proto__.toSorted
  Int8Array.prototype.__proto__.toReversed Int8Array.prototype.__proto__.with
  WebAssembly SharedArrayBuffer Atomics DisposableStack AsyncDisposableStack SuppressedError
  Intl.PluralRules Intl.RelativeTimeFormat Intl.ListFormat
  Intl.Locale Intl.DisplayNames Intl.Segmenter Intl.DurationFormat Intl.supportedValuesOf
  Intl.DateTimeFormat.prototype.formatRange Intl.DateTimeFormat.prototype.formatRangeToParts
  Intl.NumberFormat.prototype.formatRange Intl.NumberFormat.prototype.formatRangeToParts`;

/** V8 does not let these symbols be deleted. */
function removeDisposeSymbols() {
  const create = Symbol;
  const members = Object.getOwnPropertyDescriptors(Symbol);
  delete members.dispose;
  delete members.asyncDispose;
  globalThis.Symbol = Object.defineProperties((description) => create(description), members);
}

/** Hermes reads ISO dates and what toString and toUTCString write. V8 also guesses. */
function restrictDateParsing() {
  const forms = [
    /^[+-]?\d{4,6}(-\d\d){0,2}(T\d\d:\d\d(:\d\d(\.\d+)?)?(Z|[+-]\d\d:\d\d)?)?$/,
    /^\w{3} \w{3} \d\d \d{4} \d\d:\d\d:\d\d GMT[+-]\d{4}( \(.+\))?$/,
    /^\w{3}, \d\d \w{3} \d{4} \d\d:\d\d:\d\d GMT$/,
  ];
  const { parse } = Date;
  Date.parse = (text) => (forms.some((form) => form.test(text)) ? parse(text) : NaN);
  globalThis.Date = Date.prototype.constructor = new Proxy(Date, {
    construct(target, args, newTarget) {
      const isText = args.length === 1 && typeof args[0] === 'string';
      const values = args.length === 0 ? [target.now()] : isText ? [target.parse(args[0])] : args;
      return Reflect.construct(target, values, newTarget);
    },
  });
}

export function createEngine() {
  const context = createContext();
  const run = (code, filename) => runInContext(code, context, { filename });
  const global = run('globalThis');
  for (const path of MISSING_IN_HERMES.split(/\s+/)) run(`delete globalThis.${path}`);
  for (const change of [removeDisposeSymbols, restrictDateParsing]) run(`(${change.toString()})()`);
  Object.assign(global, { TextEncoder, TextDecoder, atob, btoa });
  // The clock of this process, which a walk may have set.
  global.Date.now = () => Date.now();
  const { parse } = global.JSON;
  /** Recreates data in this realm: libraries do not recognise plain objects from another. */
  const copy = (data) => (data === undefined ? undefined : parse(JSON.stringify(data)));
  return { global, run, copy };
}

/** An object whose missing members are no-op functions. */
export const withNoOpFallback = (members) =>
  new Proxy(members, { get: (own, key) => (key in own || key === 'then' ? own[key] : () => {}) });
