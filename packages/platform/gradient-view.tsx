export { LinearGradient as GradientView } from 'expo-linear-gradient';

/** The ends of a vertical gradient, by the edge at which it starts. */
export const gradientAxes = {
  top: { start: { x: 0, y: 0 }, end: { x: 0, y: 1 } },
  bottom: { start: { x: 0, y: 1 }, end: { x: 0, y: 0 } },
};
