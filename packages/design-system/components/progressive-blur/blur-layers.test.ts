/*
 * Pins the strength, reach and mask of each layer, for a stack of four and for a single one.
 */
import { blurLayers } from './blur-layers';

const alphas = (colors: readonly string[]) => colors.map((color) => Number(/([\d.]+)\)$/.exec(color)?.[1]));
/**
 * Two opaque stops, then six smootherstep steps: one sixth of the way gives 1 - 0.0355 = 0.9645.
 */
const fade = [1, 1, 0.9645, 0.7901, 0.5, 0.2099, 0.0355, 0];

it('stacks layers that get stronger and shorter towards the edge', () => {
  const layers = blurLayers(4, 6, 18);

  expect(layers.map(({ coverEnd, intensity }) => [coverEnd, intensity])).toEqual([
    [1, 6],
    [0.75, 10],
    [0.5, 14],
    [0.25, 18],
  ]);
  expect(layers.map(({ mask }) => alphas(mask.colors))).toEqual([
    fade,
    [...fade, 0],
    [...fade, 0],
    [...fade, 0],
  ]);
  // This layer reaches 0.5, so it is solid to 0.25 and fades in steps of 0.25 / 6.
  expect(layers[2]?.mask.locations.map((location) => Number(location.toFixed(4)))).toEqual([
    0, 0.25, 0.2917, 0.3333, 0.375, 0.4167, 0.4583, 0.5, 1,
  ]);
});

it('gives a single layer the full strength and reach', () => {
  const [only] = blurLayers(1, 6, 18);
  expect(only).toMatchObject({ coverEnd: 1, intensity: 18 });
  expect(only?.mask.locations).toHaveLength(8);
});
