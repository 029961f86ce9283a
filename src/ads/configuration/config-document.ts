import type { AdSdkConfig } from '@packages/platform/advertising';
import { isRecord } from '@packages/platform/is-record';
import { getValue } from '@packages/platform/remote-config';

export type ConfigDocumentRead = {
  config: AdSdkConfig;
  /** "<parameter>:<value source>" for a merged document, otherwise the label of the shipped one. */
  source: string;
  /** The dotted key paths that the remote document has set. */
  overriddenPaths: string[];
  /** Why the remote document was refused. */
  error?: unknown;
};

/** The ad console writes targeting conditions as "__" keys, and must resolve them before it publishes. */
function findTargetingTags(value: unknown, path: string): string[] {
  if (Array.isArray(value))
    return value.flatMap((item, index) => findTargetingTags(item, `${path}[${index}]`));
  if (!isRecord(value)) return [];
  return Object.entries(value).flatMap(([key, child]) => {
    // The SDK resolves this one itself.
    if (key === '__custom_signal') return [];
    return key.startsWith('__') ? [`${path}.${key}`] : findTargetingTags(child, `${path}.${key}`);
  });
}

/** Objects are merged key by key; any other remote value replaces the shipped one whole. */
export function mergeConfigDocument(shipped: AdSdkConfig, remote: AdSdkConfig) {
  const overriddenPaths: string[] = [];

  function merge(base: AdSdkConfig, overlay: AdSdkConfig, prefix: string): AdSdkConfig {
    // A Map, so that a remote key such as "__proto__" never reaches a prototype.
    const merged = new Map(Object.entries(base));
    for (const [key, value] of Object.entries(overlay)) {
      const baseValue = merged.get(key);
      if (isRecord(value) && isRecord(baseValue)) {
        merged.set(key, merge(baseValue, value, `${prefix}${key}.`));
      } else {
        merged.set(key, value);
        overriddenPaths.push(`${prefix}${key}`);
      }
    }
    return Object.fromEntries(merged);
  }
  return { config: merge(shipped, remote, ''), overriddenPaths };
}

function kindOf(value: unknown) {
  if (value === null) return 'null';
  return Array.isArray(value) ? 'array' : typeof value;
}

function parseDocument(parameter: string, text: string): AdSdkConfig {
  const document: unknown = JSON.parse(text);
  if (!isRecord(document)) {
    throw new Error(`${parameter} is ${kindOf(document)}, not a JSON object; using the bundled document`);
  }
  const tags = findTargetingTags(document, '$');
  if (tags.length > 0) {
    throw new Error(
      `${parameter} carries unresolved targeting tags (${tags.join(', ')}); using the bundled document`,
    );
  }
  return document;
}

/** Never throws: whatever is wrong with the remote document, the shipped one applies. */
export function readRemoteConfigDocument(
  parameter: string,
  shippedConfig: AdSdkConfig,
  shippedSource: string,
): ConfigDocumentRead {
  const shipped = { config: shippedConfig, source: shippedSource, overriddenPaths: [] };
  try {
    const value = getValue(parameter);
    const text = value.asString();
    const remote = text ? parseDocument(parameter, text) : {};
    if (Object.keys(remote).length === 0) return shipped;
    return { ...mergeConfigDocument(shippedConfig, remote), source: `${parameter}:${value.source}` };
  } catch (error) {
    return { ...shipped, error };
  }
}
