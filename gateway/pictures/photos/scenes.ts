/*
 * Turns a family and a seed into the scene that the painters draw. A builder awaits its height
 * maps, `placeTerrain` wraps each of them as functions of a position in metres (right of and away
 * from the camera), and the builder combines these into one ground function by fading terrains in
 * and out with distance. The random placement is settled up front, so the resulting functions give
 * the same height whenever they are called. Ground below 0 lies under water in the scenes that
 * have any.
 */
import { mix, smoothstep } from '../../model/math.ts';
import { createRandom } from '../../model/noise.ts';
import type { Atmosphere } from './atmosphere.ts';
import { QUAY_DISTANCE } from './city.ts';
import type { Foreground } from './foreground.ts';
import type { Cover, Field, Land } from './land.ts';
import type { Family } from './landscapes.ts';
import { sunlight, type TerrainName } from './terrain.ts';
import { sample, type Texture } from './textures.ts';
import type { Water } from './water.ts';

type Scene = { land: Land; water?: Water; foreground: Foreground; city?: boolean };

/**
 * Both functions take metres. `heightAt` returns metres, `sunlit` a share of direct light from 0
 * to 1.
 */
type PlacedTerrain = { heightAt: Field; sunlit: Field };

type TerrainScale = {
  terrain: TerrainName;
  /** In metres: the size of a texel, and the range from the lowest to the highest point. */
  texel: number;
  relief: number;
};

/**
 * The caller supplies the maps, so the worker can pass cached ones and a test a tiny one.
 */
export type Terrains = (name: TerrainName) => Promise<Texture>;

/** Scales a height map and places it at an offset and rotation that the seed picks. */
async function placeTerrain(
  terrains: Terrains,
  { terrain, texel, relief }: TerrainScale,
  seed: number,
  atmosphere: Atmosphere,
): Promise<PlacedTerrain> {
  const texture = await terrains(terrain);
  const random = createRandom(seed * 7919 + 13);
  const angle = random() * 2 * Math.PI;
  const startX = random() * texture.size;
  const startY = random() * texture.size;
  // Rotation and the change from metres to texels are done in one step by dividing by `texel`
  // here.
  const across = Math.cos(angle) / texel;
  const along = Math.sin(angle) / texel;
  const [right, up, away] = atmosphere.toLight;
  // The light is turned by the same rotation as the sample positions below. Otherwise shadows
  // would fall in a direction that does not match the sun in the picture.
  const toLight = [right * across + away * along, away * across - right * along] as const;
  // The division by `texel` also shrank this vector, so it is brought back to length 1.
  const length = Math.hypot(...toLight);
  // The last argument is the ray's climb per texel in units of the height map. A ray that climbs
  // 0.5 m per metre, with texels of 15 m and a relief of 3900 m, gives 0.5 * 15 / 3900 = 0.0019.
  const light = sunlight(
    texture,
    [toLight[0] / length, toLight[1] / length],
    ((up / Math.hypot(right, away)) * texel) / relief,
  );
  // Height and light go through the same offset and rotation, so a shadow stays on the slope that
  // it was computed for.
  const sampler =
    (source: Texture, factor: number): Field =>
    (r, a) =>
      sample(source, startX + r * across + a * along, startY + a * across - r * along) * factor;
  return { heightAt: sampler(texture, relief), sunlit: sampler(light, 1) };
}

const alpine: Cover = {
  grass: [0.085, 0.135, 0.035],
  dry: [0.19, 0.2, 0.075],
  rock: [0.3, 0.28, 0.26],
  rockDark: [0.16, 0.155, 0.15],
  forest: [0.032, 0.058, 0.024],
  shore: [0.35, 0.32, 0.27],
  trees: 0.3,
  treeLine: 1000,
  snowLine: 1450,
  bareFrom: 0.1,
  fields: 0,
  roughness: 26,
};

type SceneBuilder = (terrains: Terrains, seed: number, atmosphere: Atmosphere) => Promise<Scene>;

/** Land that rises behind a stretch of water, and comes nearer at the sides. */
const behindWater =
  (near: PlacedTerrain, shore: number, spread: number, rise: number): Field =>
  (right, away) => {
    // Metres behind the shoreline, negative on the water. Terrain height pushes the shore back:
    // with a shore of 2200, a spread of 0.7 and a height of 1000, it lies 2900 m away in the
    // middle. At 1000 m to either side the last term brings it 800 m nearer.
    const inland = away - shore - near.heightAt(right * 0.4, away * 0.4) * spread + Math.abs(right) * 0.8;
    // The bed falls by 5% and levels out at -30, which it reaches 600 m from the shore. On land a
    // slope of 3% keeps the ground above 0 while the mountains fade in over `rise` metres.
    return inland < 0
      ? Math.max(inland * 0.05, -30)
      : inland * 0.03 + near.heightAt(right, away) * smoothstep(0, rise, inland);
  };

export const sceneBuilders: Record<Family, SceneBuilder> = {
  lake: async (terrains, seed, atmosphere) => {
    const near = await placeTerrain(
      terrains,
      { terrain: 'mountains', texel: 15, relief: 3900 },
      seed,
      atmosphere,
    );
    return {
      foreground: 'conifers',
      land: {
        ground: behindWater(near, 2200, 0.7, 5600),
        sunlit: near.sunlit,
        cover: alpine,
        shift: seed * 4700,
        cameraHeight: 9,
        from: 300,
        to: 26000,
      },
      water: { deep: [0.006, 0.03, 0.042], shallow: [0.05, 0.12, 0.1], waves: 0.035, surf: 0 },
    };
  },
  peaks: async (terrains, seed, atmosphere) => {
    // With the offset, peaks and lake show different parts of the shared mountain map for the same
    // seed.
    const near = await placeTerrain(
      terrains,
      { terrain: 'mountains', texel: 15, relief: 3900 },
      seed + 40,
      atmosphere,
    );
    return {
      foreground: 'conifers',
      land: {
        ground: behindWater(near, 2000, 0.5, 5000),
        sunlit: near.sunlit,
        cover: { ...alpine, snowLine: 350, treeLine: 420, trees: 0, bareFrom: 0.16 },
        shift: seed * 4700,
        cameraHeight: 7,
        from: 300,
        to: 26000,
      },
      water: { deep: [0.006, 0.022, 0.036], shallow: [0.05, 0.1, 0.1], waves: 0.025, surf: 0 },
    };
  },
  hills: async (terrains, seed, atmosphere) => {
    const near = await placeTerrain(terrains, { terrain: 'hills', texel: 11, relief: 480 }, seed, atmosphere);
    const far = await placeTerrain(
      terrains,
      { terrain: 'mountains', texel: 20, relief: 2600 },
      seed,
      atmosphere,
    );
    return {
      foreground: 'broadleaves',
      land: {
        // The hills are flattened near the camera, since at their full 480 m they could rise above
        // its 190 m. The mountains only come in from 9000 m on, as a backdrop.
        ground: (right, away) =>
          near.heightAt(right, away) * smoothstep(100, 2500, away) +
          1 +
          far.heightAt(right, away) * smoothstep(9000, 16000, away),
        sunlit: near.sunlit,
        cover: {
          ...alpine,
          dry: [0.27, 0.25, 0.07],
          trees: -0.42,
          treeLine: 3000,
          snowLine: 3000,
          bareFrom: 0.7,
          fields: 1.1,
          roughness: 3,
        },
        shift: seed * 4700,
        cameraHeight: 190,
        from: 100,
        to: 26000,
      },
    };
  },
  forest: async (terrains, seed, atmosphere) => {
    const near = await placeTerrain(
      terrains,
      { terrain: 'mountains', texel: 11, relief: 1500 },
      seed + 80,
      atmosphere,
    );
    // Lowering the ground by 330 m floods the valleys: in the distance all terrain below 330 /
    // 1500 = 0.22 of the range is under water, and close by, where heights are scaled by 0.55, all
    // below 0.4.
    return {
      foreground: 'conifers',
      land: {
        // A high camera. The valleys between the woods hold lakes.
        ground: (right, away) => near.heightAt(right, away) * mix(0.55, 1, smoothstep(200, 2500, away)) - 330,
        sunlit: near.sunlit,
        cover: { ...alpine, trees: 0.85, treeLine: 2400, snowLine: 3000, bareFrom: 0.3 },
        shift: seed * 4700,
        cameraHeight: 420,
        from: 200,
        to: 26000,
      },
      water: { deep: [0.006, 0.03, 0.042], shallow: [0.05, 0.12, 0.1], waves: 0.02, surf: 0 },
    };
  },
  coast: async (terrains, seed, atmosphere) => {
    const near = await placeTerrain(
      terrains,
      { terrain: 'hills', texel: 11, relief: 520 },
      seed + 9,
      atmosphere,
    );
    // How far the shoreline moves right per metre of distance, from 0.06 to 0.21 for whole seeds
    // from 0 up. Seed 3 gives 0.06 + 1/60 = 0.077, or 77 m per kilometre.
    const sweep = 0.06 + ((seed * 37) % 10) / 60;
    return {
      foreground: 'palms',
      land: {
        // A beach that recedes on the right, and islands in the distance.
        ground: (right, away) => {
          // 260 is half the relief, so the bend can push the shoreline to either side.
          const bend = near.heightAt(right * 0.3, away * 0.7) - 260;
          // Metres inland from the waterline, which starts 30 m to the right of the camera. The
          // bends grow with distance and leave the nearest 80 m straight.
          const inland = right - 30 - away * sweep - bend * 0.35 * smoothstep(80, 900, away);
          const hills = Math.max(0, near.heightAt(right, away) - 130) * smoothstep(50, 700, inland);
          // Only terrain above 338 m emerges as an island. Up to 3500 m away this term is 0, and
          // the `- 8` below then acts as the sea floor.
          const islands = (near.heightAt(right * 0.6, away * 0.6) - 330) * smoothstep(3500, 7000, away);
          // The beach climbs by 5% to about 2.2 m at 45 m inland, and by 2% from there, so the two
          // slopes meet almost without a step.
          return Math.max(inland < 45 ? inland * 0.05 : 2.2 + (inland - 45) * 0.02 + hills, islands - 8);
        },
        sunlit: near.sunlit,
        cover: {
          ...alpine,
          shore: [0.5, 0.41, 0.29],
          trees: 0.35,
          treeLine: 900,
          snowLine: 3000,
          bareFrom: 0.3,
          roughness: 14,
        },
        shift: seed * 4700,
        cameraHeight: 40,
        from: 60,
        to: 20000,
      },
      water: { deep: [0.006, 0.055, 0.09], shallow: [0.05, 0.3, 0.3], waves: 0.07, surf: 0.5 },
    };
  },
  desert: async (terrains, seed, atmosphere) => {
    const dunes = await placeTerrain(terrains, { terrain: 'dunes', texel: 5, relief: 75 }, seed, atmosphere);
    const mesas = await placeTerrain(
      terrains,
      { terrain: 'mesas', texel: 13, relief: 520 },
      seed,
      atmosphere,
    );
    return {
      foreground: 'rocks',
      land: {
        // Dunes give way to mesas: they fade out between 2500 and 9000 m, while the mesas are at
        // full height from 5000 m on.
        ground: (right, away) =>
          dunes.heightAt(right, away) * smoothstep(9000, 2500, away) +
          2 +
          mesas.heightAt(right, away) * smoothstep(2500, 5000, away),
        // Each light map knows only the shadows of its own terrain, so a point counts as shaded
        // when either of them says so.
        sunlit: (right, away) => Math.min(dunes.sunlit(right, away), mesas.sunlit(right, away)),
        cover: {
          ...alpine,
          grass: [0.5, 0.3, 0.15],
          dry: [0.6, 0.37, 0.19],
          rock: [0.42, 0.19, 0.09],
          rockDark: [0.3, 0.13, 0.07],
          shore: [0.5, 0.3, 0.15],
          trees: -3,
          treeLine: 9000,
          snowLine: 9000,
          bareFrom: 0.2,
          roughness: 3,
        },
        shift: seed * 4700,
        cameraHeight: 95,
        from: 60,
        to: 26000,
      },
    };
  },
  city: async (terrains, seed, atmosphere) => {
    const near = await placeTerrain(
      terrains,
      { terrain: 'mountains', texel: 18, relief: 1500 },
      seed + 17,
      atmosphere,
    );
    return {
      foreground: 'broadleaves',
      city: true,
      land: {
        // The quay is a sheer edge, from a bed at -10 straight up to 2. Behind it the ground stays
        // level up to 5000 m, and mountains rise farther off.
        ground: (right, away) =>
          away < QUAY_DISTANCE ? -10 : 2 + near.heightAt(right, away) * smoothstep(5000, 13000, away),
        sunlit: near.sunlit,
        cover: { ...alpine, trees: 0.1 },
        shift: seed * 4700,
        cameraHeight: 6,
        from: 400,
        to: 26000,
      },
      water: { deep: [0.008, 0.035, 0.045], shallow: [0.05, 0.1, 0.1], waves: 0.05, surf: 0 },
    };
  },
};
