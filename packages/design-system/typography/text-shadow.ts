import { browserStyle } from '@packages/platform/browser-style';

/**
 * A shadow for text over a photo. In a browser `numberOfLines` clips `text-shadow`, so a `drop-shadow` filter replaces
 * it, at half the radius for the same blur.
 */
export const textShadow = (color: string, offset: number, radius: number) => ({
  textShadowColor: color,
  textShadowOffset: { width: 0, height: offset },
  textShadowRadius: radius,
  ...browserStyle({ textShadow: 'none', filter: `drop-shadow(0px ${offset}px ${radius / 2}px ${color})` }),
});
