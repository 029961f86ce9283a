/** Picks one of several wordings, deterministically for a place and a day. */
export function pick(options: readonly string[], ...seeds: number[]): string {
  let mixed = 17;
  for (const seed of seeds) mixed = Math.imul(mixed ^ Math.floor(seed), 0x9e3779b1) >>> 0;
  return options[(mixed >>> 8) % options.length]!;
}

export const capitalised = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);
