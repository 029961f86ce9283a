/*
 * Pins the tile math to worked numbers, many of them for a 360 by 270 card centred on Berlin at
 * zoom 7, where the world is 256 * 2^7 = 32768 pixels wide. The cases go from covering tiles and
 * bounding boxes through the date line, the poles and the Mercator limit to grid snapping and
 * URLs.
 */
import { buildMapboxBasemapUrl } from './basemap';
import {
  buildTileUrlFromTemplate,
  coveringTiles,
  isCoarseCoordinate,
  lngLatToCardPx,
  lngLatToWorldPx,
  snapCenterToGrid,
  viewportToBoundingBox,
  worldPxToLngLat,
  wrapTile,
} from './tile-math';

const berlin = { latitude: 52.5, longitude: 13.4 };
const card = { center: berlin, zoom: 7, width: 360, height: 270 };
const onTheDateLine = { ...card, center: { latitude: 0, longitude: 179.9 } };

it('covers a card with tiles, column by column', () => {
  // Berlin lies at x = 193.4 / 360 * 32768 = 17603.698, so the card begins at 17423.698. Divided
  // by 256 that is 68.06, and column 68 starts at 17408, 15.698 to the left of the card.
  const tiles = coveringTiles(card);
  expect(tiles.map(({ x, y }) => [x, y])).toEqual([
    [68, 41],
    [68, 42],
    [69, 41],
    [69, 42],
  ]);
  expect(tiles[0]!.left).toBeCloseTo(-15.698, 3);
  expect(tiles[0]!.top).toBeCloseTo(-118.426, 3);
});

it('computes the bounding box of a viewport', () => {
  const box = viewportToBoundingBox(card);
  expect(box.topLatitude).toBeCloseTo(53.3936, 4);
  expect(box.bottomLatitude).toBeCloseTo(51.5878, 4);
  expect(box.leftLongitude).toBeCloseTo(11.4225, 4);
  expect(box.rightLongitude).toBeCloseTo(15.3775, 4);
});

describe('at the edges of the world', () => {
  it('wraps the box and the tile columns at the 180th meridian', () => {
    // 179.9 plus half the card's width, 1.9775 degrees, is 181.8775, which wraps to -178.1225.
    const { leftLongitude, rightLongitude } = viewportToBoundingBox(onTheDateLine);
    expect(leftLongitude).toBeCloseTo(177.9225, 4);
    expect(rightLongitude).toBeCloseTo(-178.1225, 4);
    const columns = (center: typeof berlin) =>
      coveringTiles({ ...card, center }).map((tile) => [tile.x, wrapTile(tile)?.x]);
    expect(columns(onTheDateLine.center)).toContainEqual([128, 0]);
    expect(columns({ latitude: 0, longitude: -179.9 })).toContainEqual([-1, 127]);
  });

  it('has no tiles beyond the poles', () => {
    const rows = coveringTiles({ ...card, center: { latitude: 85, longitude: 0 } });
    expect(rows.map((tile) => [tile.y, wrapTile(tile)?.y])).toContainEqual([-1, undefined]);
    expect(wrapTile({ ...rows[0]!, y: 128 })).toBeNull();
  });

  it('clamps latitudes to the Mercator limit', () => {
    expect(lngLatToWorldPx({ latitude: 90, longitude: 0 }, 0).y).toBeCloseTo(0);
    // At zoom 0 the world is 256 pixels wide: x = -64 wraps to 192, which is 90 degrees, while y =
    // 300 is clamped to 256 and gives the southern limit.
    expect(worldPxToLngLat({ x: -64, y: 300 }, 0)).toEqual({
      latitude: expect.closeTo(-85.0511287798066),
      longitude: 90,
    });
  });
});

it('projects coordinates to card pixels', () => {
  expect(lngLatToCardPx(berlin, card)).toEqual({ x: 180, y: 135 });
  // Berlin's world pixels plus half the card's size, which is the bottom-right corner.
  const corner = worldPxToLngLat({ x: 17603.698 + 180, y: 10749.426 + 135 }, 7);
  expect(lngLatToCardPx(corner, card)).toEqual({ x: expect.closeTo(360, 2), y: expect.closeTo(270, 2) });
});

it.each([
  [
    { latitude: 37.75, longitude: -122.45 },
    { latitude: 37.8, longitude: -122.4 },
  ],
  [
    { latitude: 89.97, longitude: -0.05 },
    { latitude: 85, longitude: 0 },
  ],
])('snaps %o to the grid', (place, center) => {
  // 89.97 first rounds to 90 and is then clamped to 85.
  expect(snapCenterToGrid(place)).toEqual(center);
});

it('treats whole-degree and missing coordinates as coarse', () => {
  expect(
    [null, { latitude: 52, longitude: 13 }, { latitude: 52, longitude: 13.5 }].map(isCoarseCoordinate),
  ).toEqual([true, true, false]);
});

it('fills in the first of each placeholder', () => {
  // `replace` with a string pattern changes the first match, so the `{z}` in the query stays.
  const tile = { z: 7, x: 68, y: 41 };
  expect(buildTileUrlFromTemplate('/radar/{z}/{x}/{y}.png?z={z}', tile)).toBe('/radar/7/68/41.png?z={z}');
});

it('builds the basemap URL with a rounded size and a 30-day cache window', () => {
  const credentials = { mapboxStyleUsername: 'me', mapboxStyleId: 'dark', mapboxAccessToken: 'key' };
  // Thirty days are 2,592,000,000 ms, and 1,700,000,000,000 / 2,592,000,000 = 655.86 is cut to
  // window 655.
  const url = buildMapboxBasemapUrl({ ...card, width: 359.6 }, credentials, 1_700_000_000_000);
  expect(url).toBe(
    '/styles/v1/me/dark/static/13.4,52.5,7/360x270@2x?access_token=key&attribution=false&logo=false&cache_window=655',
  );
});
