import { basemapTile, roadsData } from './maps/map.ts';

/**
 * Fills the disk cache with the outlines of water bodies, borders and roads. Computing them takes longer than the radar
 * screen waits for its first map. With a warm cache this reads two files.
 */
export async function prepareMaps(): Promise<void> {
  // Any tile needs all waters and borders; a small one at the edge of the world is the cheapest to render.
  await Promise.all([basemapTile({ z: 10, x: 0, y: 0 }, 'dark'), roadsData()]);
}

if (import.meta.main) await prepareMaps();
