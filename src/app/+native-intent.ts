/** Every link opens the path it names. */
export function redirectSystemPath({ path }: { path: string; initial: boolean }) {
  return path;
}
