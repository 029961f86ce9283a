/** A shadow text with the alpha of all its colours scaled. Runs on the UI thread. */
export function interpolateShadowAlpha(shadow: string | undefined, alpha: number): string {
  'worklet';
  if (!shadow || alpha <= 0) return '';
  if (alpha >= 1) return shadow;
  return shadow.replace(
    /rgba\(([^,()]+),\s*([^,()]+),\s*([^,()]+),\s*([^,()]+)\)/g,
    (_, red: string, green: string, blue: string, own: string) =>
      `rgba(${red}, ${green}, ${blue}, ${(Number(own) * alpha).toFixed(3)})`,
  );
}
