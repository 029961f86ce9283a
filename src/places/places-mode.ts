const modes = ['default', 'search', 'manage'] as const;

/** What the places sheet is used for: to look at places, to add one, or to edit the list. */
export type PlacesMode = (typeof modes)[number];

/** The mode that a route asks for. Of several values the first counts. */
export function toPlacesMode(value: string | string[] | undefined): PlacesMode {
  const name = Array.isArray(value) ? value[0] : value;
  return modes.find((mode) => mode === name) ?? 'default';
}
