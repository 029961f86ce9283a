/*
 * Builds the MapLibre style of the interactive map, from the bottom up: a background in the water
 * colour, raster ground tiles, road lines and town names. Towns travel inside the style as
 * GeoJSON, built once when the module loads, while ground tiles and roads are fetched from the
 * given origin. The scheme selects both the palette here and the path of the ground tiles, so the
 * two match.
 */
import type { StyleSpecification } from 'maplibre-gl';
import { MAX_ZOOM, TILE_SIZE } from './mercator.ts';
import { palettes, type Scheme } from './palettes.ts';
import { labelZoom, towns } from './towns.ts';

/** The outlines have no more detail beyond this zoom, so the map scales these tiles up. */
const MAX_TILE_ZOOM = 10;

/**
 * Three decimals keep a point within about 60 metres and the style short: 52.52437 becomes 52.524.
 */
const round = (degrees: number) => Math.round(degrees * 1000) / 1000;

/**
 * `from` drives two settings of the layer "towns". Its filter lets a name in up to one level
 * early, so 5.8 passes at zoom 5, and as the sort key it places larger towns, with lower values,
 * first.
 */
const townPoints = towns.map((town) => ({
  type: 'Feature' as const,
  geometry: { type: 'Point' as const, coordinates: [round(town.longitude), round(town.latitude)] },
  properties: { name: town.name, from: labelZoom(town) },
}));

/** The style of the interactive map. Overlays belong below the layer "road-simple". */
export function mapStyle(scheme: Scheme, origin: string): StyleSpecification {
  const colours = palettes[scheme];
  return {
    version: 8,
    name: scheme,
    sources: {
      ground: {
        type: 'raster',
        tiles: [`${origin}/basemap/${scheme}/{z}/{x}/{y}.png`],
        tileSize: TILE_SIZE,
        maxzoom: MAX_TILE_ZOOM,
      },
      roads: { type: 'geojson', data: `${origin}/map/roads.json` },
      towns: { type: 'geojson', data: { type: 'FeatureCollection', features: townPoints } },
    },
    layers: [
      { id: 'background', type: 'background', paint: { 'background-color': colours.water } },
      { id: 'ground', type: 'raster', source: 'ground', paint: { 'raster-fade-duration': 0 } },
      {
        id: 'road-simple',
        type: 'line',
        source: 'roads',
        minzoom: 5,
        paint: {
          'line-color': colours.road,
          'line-width': ['interpolate', ['linear'], ['zoom'], 5, 0.6, 10, 2],
          'line-opacity': 0.7,
        },
      },
      {
        id: 'towns',
        type: 'symbol',
        source: 'towns',
        maxzoom: MAX_ZOOM,
        filter: ['<=', ['get', 'from'], ['+', ['zoom'], 1]],
        layout: {
          'text-field': ['get', 'name'],
          'text-font': ['ZarvoProductSans', 'Inter'],
          'text-size': 12,
          // Below the town, where the location puck does not cover it.
          'text-anchor': 'top',
          'text-offset': [0, 0.7],
          'text-padding': 12,
          'symbol-sort-key': ['get', 'from'],
        },
        paint: { 'text-color': colours.name, 'text-halo-color': colours.land, 'text-halo-width': 1.2 },
      },
    ],
  };
}
