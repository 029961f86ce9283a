import { addBreadcrumb, addSessionProperty } from './telemetry';

/** The launch clock: this module is loaded by the bundle entry, before the router starts. */
const startedAt = Date.now();
const marked = new Set<string>();

type CheckpointDetails = Record<string, string | number | boolean>;

/** Adds a breadcrumb with the time since launch, once per name and process. */
export function markLaunchCheckpoint(name: string, details: CheckpointDetails = {}) {
  if (marked.has(name)) return;
  marked.add(name);

  const elapsedMs = Date.now() - startedAt;
  const pairs = Object.entries(details).map(([key, value]) => `${key}=${value}`);
  addBreadcrumb([`launch.${name}`, `+${elapsedMs}ms`, ...pairs].join(' '));
  if (name === 'first_visible_weather_rendered') {
    addSessionProperty('time_to_first_render_ms', String(elapsedMs), false);
  }
}
