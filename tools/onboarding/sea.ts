/*
 * Paints everything below the horizon into a frame that already holds the sky, which water and wet
 * sand reflect. Each pixel is projected onto flat ground, and its distance from a wavering
 * shoreline selects sand, water or a mix at the edge of the swash. Waves are worked out once per
 * frame, then tested at each water pixel for foam and shade. All movement comes from whole turns
 * of a phase and from waves changing rank, so the clip closes without a jump.
 */
import { clamp, smoothstep } from '../../gateway/model/math.ts';
import type { Atmosphere } from '../../gateway/pictures/photos/atmosphere.ts';
import { blend, type Colour, type FrameBuffer } from '../../gateway/pictures/photos/frame-buffer.ts';
import { fractalNoise, sample } from '../../gateway/pictures/photos/textures.ts';

/** All lengths here are in metres. */
const CAMERA_HEIGHT = 5;
const WAVE_COUNT = 8;
const SHORE_DISTANCE = 14.5;

const deepWater: Colour = [0.012, 0.075, 0.12];
const shallowWater: Colour = [0.09, 0.36, 0.35];
const drySand: Colour = [0.52, 0.41, 0.29];
const wetSand: Colour = [0.2, 0.15, 0.11];

const ripples = [61, 62].map((seed) => fractalNoise({ seed, size: 512, cells: 16, octaves: 5, gain: 0.6 }));
const warpNoise = fractalNoise({ seed: 63, size: 512, cells: 8, octaves: 4 });
const foamNoise = fractalNoise({ seed: 64, size: 512, cells: 32, octaves: 4, gain: 0.6 });

const tint = (colour: Colour, by: Colour): Colour => [
  colour[0] * by[0],
  colour[1] * by[1],
  colour[2] * by[2],
];

/** How far from the shore a wave breaks, and how strongly. Each moves up one rank in the course of the clip. */
type Wave = { rank: number; away: number; strength: number };

const wavesAt = (time: number): Wave[] =>
  Array.from({ length: WAVE_COUNT }, (_, index) => {
    // Ranks run from 1 to 8 at time 0 and from 0 to 7 at time 1, so each wave ends where its
    // neighbour began. Strength is zero at ranks 0 and 8, which hides the wave that vanishes and
    // the one that appears.
    const rank = index + 1 - time;
    const strength = smoothstep(0, 0.8, rank) * smoothstep(WAVE_COUNT, 3, rank);
    return { rank, away: 0.9 * rank ** 1.75, strength };
  });

/** The foam on the front of a wave, and the shade behind its crest. */
function breakAt(
  { rank, away, strength }: Wave,
  right: number,
  offshore: number,
): [foam: number, shade: number] {
  // Follows the rank and not the index, so a wave that takes over a rank also takes over its
  // outline.
  const noiseOffset = rank * 40;
  const crest =
    away * (1 + sample(warpNoise, right * 2.2 + noiseOffset, noiseOffset) * 0.5) +
    sample(warpNoise, right * 11, noiseOffset) * 0.4;
  // Positive on the shore side of the crest, negative on the sea side.
  const before = crest - offshore;
  const span = 0.25 + away * 0.05;
  // Shade has faded out at three spans behind the crest and foam at nine in front, so the cut
  // leaves no edge.
  if (before < span * -3 || before > span * 9) return [0, 0];

  const here = strength * smoothstep(-0.25, 0.12, sample(warpNoise, right * 3.1, noiseOffset + 30));
  if (before < 0) return [0, here * (1 + before / span / 3) * 0.5];
  const lip = smoothstep(0, span * 0.25, before) * smoothstep(span * 1.5, span * 0.4, before);
  // Keeps only the places where the noise is close to zero, which form thin, winding lines.
  const lace = smoothstep(0.13, 0.02, Math.abs(sample(foamNoise, right * 13, before * 19 + noiseOffset * 3)));
  return [here * Math.max(lip, lace * smoothstep(span * 9, 0, before) * 0.75), 0];
}

/**
 * Renders the sea, the surf and the beach below the sky. `time` runs from 0 to 1, and both ends give the same frame.
 */
export function paintSea({ view, light }: FrameBuffer, atmosphere: Atmosphere, time: number): void {
  const { width, height, horizon, focal } = view;
  const phase = time * 2 * Math.PI;
  const waves = wavesAt(time);
  const daylight = blend(
    atmosphere.ambient,
    [
      atmosphere.sun[0] + atmosphere.ambient[0],
      atmosphere.sun[1] + atmosphere.ambient[1],
      atmosphere.sun[2] + atmosphere.ambient[2],
    ],
    0.35,
  );
  const sand = { dry: tint(drySand, daylight), wet: tint(wetSand, daylight) };
  const water = { deep: tint(deepWater, daylight), shallow: tint(shallowWater, daylight) };

  const sky = light.slice(0, horizon * width * 3);
  const skyAt = (column: number, rise: number): Colour => {
    // Mirrors the view at the horizon: a rise of 0 reads the row just above it, and larger values
    // of either sign read higher rows.
    const row = clamp(Math.floor(horizon - 1 - Math.abs(rise) * focal), 0, horizon - 1);
    const at = (row * width + clamp(Math.round(column), 0, width - 1)) * 3;
    return [sky[at]!, sky[at + 1]!, sky[at + 2]!];
  };

  /** Cross-fades two textures in a cycle, so that the ripples move without drifting. */
  const rippleAt = (x: number, y: number, speed: number) =>
    sample(ripples[0]!, x, y) * Math.cos(phase * speed) + sample(ripples[1]!, x, y) * Math.sin(phase * speed);

  const sandAt = (x: number, down: number, right: number, away: number, offshore: number): Colour => {
    // Offshore is negative on land. Sand is wet down to about -0.7 and fully dry from -2.6, with
    // noise shifting the border.
    const dryness = smoothstep(-0.7, -2.6, offshore + sample(warpNoise, right * 6, 90) * 1.2);
    const grain =
      1 + sample(foamNoise, right * 26, away * 26) * 0.16 + sample(warpNoise, right * 8, away * 8) * 0.12;
    const dry: Colour = [sand.dry[0] * grain, sand.dry[1] * grain, sand.dry[2] * grain];
    return blend(blend(sand.wet, skyAt(x, down * 0.9), 0.25), dry, dryness);
  };

  const waterAt = (x: number, down: number, right: number, away: number, offshore: number): Colour => {
    // Far away a pixel covers many ripples, which blend.
    const fine = clamp((0.6 * focal * down) / away);
    // The speeds must be whole numbers, or the ripples would jump when the clip restarts.
    const tilt =
      rippleAt(right * 14, away * 30, 2) * fine * 0.5 + rippleAt(right * 2.1 + 70, away * 5, 1) * 0.6;
    let foam = 0;
    let shade = 0;
    for (const wave of waves) {
      const [waveFoam, waveShade] = breakAt(wave, right, offshore);
      foam = Math.max(foam, waveFoam);
      shade = Math.max(shade, waveShade);
    }
    // Reflection grows towards grazing views, as in Schlick's approximation: without tilt, about
    // 0.14 at a down of 0.5 and 0.96 at the horizon.
    const fresnel = 0.05 + 0.95 * (1 - clamp(down * 0.9 + tilt * 0.12, 0.01, 1)) ** 4;
    const body = blend(water.deep, water.shallow, smoothstep(16, 0, offshore));
    const dark: Colour = [
      body[0] * (1 - shade * 0.5),
      body[1] * (1 - shade * 0.5),
      body[2] * (1 - shade * 0.5),
    ];
    const surface = blend(dark, skyAt(x + tilt * 14, down + tilt * 0.16), fresnel * (1 - shade * 0.5));
    return blend(surface, daylight, clamp(foam) * 0.95);
  };

  for (let y = horizon; y < height; y++) {
    // The half pixel keeps this above zero in the first row, where the division below would
    // otherwise fail. A down of 0.25 lies 20 metres away.
    const down = (y + 0.5 - horizon) / focal;
    const away = CAMERA_HEIGHT / down;
    for (let x = 0; x < width; x++) {
      const right = ((x - width / 2) / focal) * away;
      const offshore = away - SHORE_DISTANCE - right * 0.12 - sample(warpNoise, right * 3 + 20, 0) * 3;
      // The swash runs up the sand and back.
      const reach = offshore + Math.sin(phase) * 0.45 + sample(warpNoise, right * 9, 60) * 0.8;
      // Both colours are needed only in the narrow band at the water's edge. Elsewhere daylight
      // fills the place of the one that the blend ignores.
      const covered = smoothstep(-0.03, 0.03, reach);
      const ground = covered < 1 ? sandAt(x, down, right, away, offshore) : daylight;
      const sea =
        covered > 0
          ? blend(waterAt(x, down, right, away, offshore), daylight, smoothstep(0.35, 0, reach) * 0.85)
          : daylight;
      const colour = blend(ground, sea, covered);
      for (let k = 0; k < 3; k++) light[(y * width + x) * 3 + k] = colour[k]!;
    }
  }
}
