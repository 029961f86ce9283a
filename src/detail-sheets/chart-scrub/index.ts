export { AdjustableChart } from './adjustable-chart';
export { useScrubGesture } from './use-scrub-gesture';
