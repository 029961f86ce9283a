const modes = ['default', 'search', 'manage'] as const;

export type PlacesMode = (typeof modes)[number];

/** Parses the `mode` route parameter. Of repeated values, the first counts. */
export function toPlacesMode(value: string | string[] | undefined): PlacesMode {
  const name = Array.isArray(value) ? value[0] : value;
  return modes.find((mode) => mode === name) ?? 'default';
}
