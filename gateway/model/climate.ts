import { EARTH_RADIUS_KM, RADIANS } from './earth.ts';

/** The annual mean and the seasonal amplitude in °C, and a bias for the moisture field. */
export type Climate = { meanTemperature: number; seasonalAmplitude: number; wetness: number };

/** Zonal means at 0°, 10°, ... 90° of latitude. */
const zones: readonly (readonly [mean: number, amplitude: number, wetness: number])[] = [
  [27, 1, 0.1],
  [27, 1.5, 0.05],
  [25, 4, -0.04],
  [20, 7, -0.07],
  [14, 10, 0],
  [6, 11, 0.05],
  [-1, 13, 0.05],
  [-11, 14, 0],
  [-18, 15, -0.05],
  [-22, 16, -0.1],
];

/** The oceans of the southern hemisphere dampen its seasons. */
const SOUTHERN_AMPLITUDE = 0.55;

type Region = readonly [
  latitude: number,
  longitude: number,
  radiusKm: number,
  temperatureOffset: number,
  amplitudeFactor: number,
  wetness: number,
];

/** Regional departures from the zonal mean, caused by currents, mountains and deserts. */
const regions: readonly Region[] = [
  [60, 8, 1700, 9, -0.35, 0.03], // Europe's mild west
  [70, 20, 700, 8, -0.2, 0], // Lapland's open sea
  [64, -19, 600, 13, -0.4, 0.06], // Iceland
  [78, 16, 700, 12, -0.2, 0], // Svalbard
  [61, -150, 600, 7, -0.15, 0], // Southern Alaska
  [50, -126, 900, 4, -0.4, 0.06], // Pacific Northwest
  [56, -100, 1300, -2, 0.35, -0.03], // Canadian prairies
  [39, -107, 600, -4, 0, -0.05], // Rocky Mountains
  [34, -113, 700, 3, 0.1, -0.25], // Sonora
  [20, -101, 450, -9, 0, 0], // Mexican plateau
  [5, -74, 300, -12, 0, 0.03], // Northern Andes
  [-16, -69, 700, -14, 0, -0.05], // Altiplano
  [-18, -73, 900, -2, 0, -0.4], // Atacama
  [-4, -62, 1500, 0, 0, 0.05], // Amazon
  [72, -40, 1000, -12, 0, -0.05], // Greenland
  [23, 8, 2000, 3, 0.6, -0.45], // Sahara
  [24, 47, 1200, 4, 0.5, -0.4], // Arabia
  [9, 39, 400, -11, 0, 0], // Ethiopian highlands
  [-1, 36, 400, -8, 0, 0], // East African plateau
  [-24, 20, 900, 0, 0.4, -0.22], // Kalahari
  [-27, 28, 400, -4, 0.3, 0], // Highveld
  [24, 78, 1100, 4, 0.1, -0.02], // Ganges plain
  [43, 62, 1200, 0, 0.5, -0.12], // Turan
  [34, 88, 1000, -14, 0.2, -0.08], // Tibet
  [63, 118, 2200, -7, 0.8, -0.04], // Siberia
  [41, 116, 1000, -1, 0.4, -0.02], // Northern China
  [-25, 133, 1300, 2, 0.6, -0.25], // Australia's interior
  [-88, 60, 2400, -24, 0.4, -0.05], // Antarctica
];

function onUnitSphere(latitude: number, longitude: number) {
  const ring = Math.cos(latitude * RADIANS);
  return [
    ring * Math.cos(longitude * RADIANS),
    ring * Math.sin(longitude * RADIANS),
    Math.sin(latitude * RADIANS),
  ] as const;
}

const regionCentres = regions.map(([latitude, longitude]) => onUnitSphere(latitude, longitude));

export function climateAt(latitude: number, longitude: number): Climate {
  const position = Math.abs(latitude) / 10;
  const index = Math.min(8, Math.floor(position));
  const fraction = position - index;
  const zonal = (column: 0 | 1 | 2) =>
    zones[index]![column] * (1 - fraction) + zones[index + 1]![column] * fraction;

  let meanTemperature = zonal(0);
  let amplitudeFactor = latitude < 0 ? SOUTHERN_AMPLITUDE : 1;
  let wetness = zonal(2);
  const [x, y, z] = onUnitSphere(latitude, longitude);
  for (const [position, [, , radiusKm, temperatureOffset, amplitude, wet]] of regions.entries()) {
    const [regionX, regionY, regionZ] = regionCentres[position]!;
    const squaredDistance = 2 - 2 * (x * regionX + y * regionY + z * regionZ);
    const weight = Math.exp((-squaredDistance * EARTH_RADIUS_KM ** 2) / radiusKm ** 2);
    meanTemperature += temperatureOffset * weight;
    amplitudeFactor += amplitude * weight;
    wetness += wet * weight;
  }
  return { meanTemperature, seasonalAmplitude: zonal(1) * amplitudeFactor, wetness };
}

const GRID_STEP = 3;
const GRID_COLUMNS = 360 / GRID_STEP;
const GRID_ROWS = 180 / GRID_STEP + 1;
const wetnessGrid = new Float32Array(GRID_COLUMNS * GRID_ROWS).fill(NaN);

function gridWetness(row: number, column: number) {
  const cell = row * GRID_COLUMNS + column;
  if (Number.isNaN(wetnessGrid[cell])) {
    wetnessGrid[cell] = climateAt(90 - row * GRID_STEP, column * GRID_STEP).wetness;
  }
  return wetnessGrid[cell]!;
}

/** `climateAt`'s wetness from a lazily filled table: radar tiles read it for every pixel. */
export function wetnessAt(latitude: number, longitude: number): number {
  const y = (90 - latitude) / GRID_STEP;
  const x = (((longitude % 360) + 360) % 360) / GRID_STEP;
  const row = Math.min(GRID_ROWS - 2, Math.floor(y));
  const column = Math.floor(x) % GRID_COLUMNS;
  const nextColumn = (column + 1) % GRID_COLUMNS;
  const right = x - Math.floor(x);
  const down = y - row;
  const upper = gridWetness(row, column) * (1 - right) + gridWetness(row, nextColumn) * right;
  const lower = gridWetness(row + 1, column) * (1 - right) + gridWetness(row + 1, nextColumn) * right;
  return upper * (1 - down) + lower * down;
}
