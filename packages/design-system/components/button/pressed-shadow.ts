/** Multiplies the alpha of every colour in a `boxShadow` string. */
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
