/*
 * Checks search and lookups against the full city list, so the expected names depend on its
 * contents and its order by population.
 */
import { findByLink, findByWoeid, findNearest, geohash, places, searchPlaces } from './places.ts';

const labels = (text: string) => searchPlaces(text, 3).map(({ name, country }) => `${name}, ${country}`);

it.each([
  ['sao pa', 'São Paulo, Brazil'],
  ['ZÜRICH', 'Zürich, Switzerland'],
  ['tromso', 'Tromsø, Norway'],
  ['lodz', 'Łódź, Poland'],
  ['st johns', 'St. John’s, Canada'],
  ['york', 'New York, USA'],
  ['paris tex', 'Paris, USA'],
])('a search for "%s" finds %s first', (text, expected) => {
  expect(labels(text)[0]).toBe(expected);
});

it('ranks prefix matches first, by population', () => {
  expect(labels('lon')).toEqual(['London, UK', 'London, Canada', 'Longyearbyen, Svalbard']);
  expect(labels('xyzzy')).toEqual([]);
});

it('finds every place by WOEID, coordinates and link', () => {
  for (const place of places) {
    // Comparing with toBe demands the very same object, so two places sharing a key would fail
    // here.
    expect(findByWoeid(place.woeid)).toBe(place);
    expect(findNearest(place.latitude, place.longitude)).toBe(place);
    expect(findByLink(`https://any.example/en-US/${place.path.toUpperCase()}?share_id=1#top`)).toBe(place);
    expect(geohash(place.latitude, place.longitude)).toMatch(/^[0-9b-hjkmnp-z]{5}$/);
  }
});

it('finds the nearest place across the 180th meridian', () => {
  // Labasa lies on the other side of the meridian, where plain longitudes differ by almost 360
  // degrees; the cosine in findNearest treats that as a small angle.
  expect(findNearest(-16.5, -179.9).name).toBe('Labasa');
});

it('computes standard geohashes', () => {
  expect(geohash(57.64911, 10.40744)).toBe('u4pru');
});
