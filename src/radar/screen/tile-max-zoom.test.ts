/*
 * Checks which remote values `readRadarTileMaxZoom` accepts and which ones fall back to 10.
 */
import { getValue, type RemoteValue } from '@packages/platform/remote-config';
import { readRadarTileMaxZoom } from './tile-max-zoom';

vi.mock('@packages/platform/remote-config', () => ({ getValue: vi.fn() }));

// Both limits, 7 and 22, are themselves valid. The `JSON.parse` row throws inside `asNumber`, so
// its 10 comes from the catch.
it.each([
  ['remote', () => 7, 7],
  ['remote', () => 22, 22],
  ['remote', () => 6, 10],
  ['remote', () => 23, 10],
  ['remote', () => 9.5, 10],
  ['remote', () => JSON.parse('not a number'), 10],
  ['default', () => 12, 10],
])('a %s value of %s gives %d', (source, asNumber, expected) => {
  vi.mocked(getValue).mockReturnValue({ source, asNumber } as RemoteValue);
  expect(readRadarTileMaxZoom()).toBe(expected);
});
