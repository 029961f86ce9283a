import { readFileSync } from 'node:fs';
import { RADIANS } from '../model/earth.ts';
import { specialPlaces, type Traits } from './special-places.ts';

export type Place = {
  woeid: number;
  name: string;
  region: string;
  regionCode: string;
  countryCode: string;
  country: string;
  latitude: number;
  longitude: number;
  timeZone: string;
  population: number;
  /** Its path on the web site, in the form that `linkPathOf` returns */
  path: string;
  traits: Traits;
};

const countryNames = new Intl.DisplayNames(['en'], { type: 'region', style: 'short' });
/** Names that people use in place of the official ones. */
const familiarNames: Readonly<Record<string, string>> = { US: 'USA', SJ: 'Svalbard' };
const countryName = (code: string) => familiarNames[code] ?? countryNames.of(code) ?? code;

/** Letters that NFD does not decompose. */
const transliterations: Readonly<Record<string, string>> = {
  ø: 'o',
  ł: 'l',
  ß: 'ss',
  æ: 'ae',
  œ: 'oe',
  ı: 'i',
  đ: 'd',
};

/** Most populous first, which is also the order of search results. */
export const places: readonly Place[] = readFileSync(new URL('cities.tsv', import.meta.url), 'utf8')
  .trimEnd()
  .split('\n')
  .slice(1)
  .map((line) => {
    const [woeid, name, region, regionCode, countryCode, latitude, longitude, timeZone, population] =
      line.split('\t') as [string, string, string, string, string, string, string, string, string];
    return {
      woeid: Number(woeid),
      name,
      region,
      regionCode,
      countryCode,
      country: countryName(countryCode),
      latitude: Number(latitude),
      longitude: Number(longitude),
      timeZone,
      population: Number(population),
      path: `weather/${toSearchKey(name).replaceAll(' ', '-')}-${woeid}`,
      traits: specialPlaces[Number(woeid)] ?? {},
    };
  });

/** Normalises a text for searching: lower case, no accents, no punctuation. */
export function toSearchKey(text: string): string {
  return text
    .normalize('NFD')
    .toLowerCase()
    .replace(/[øłßæœıđ]/g, (letter) => transliterations[letter]!)
    .replace(/[\p{M}'’ʻ.]/gu, '')
    .replace(/[^\p{L}\p{N}]+/gu, ' ')
    .trim();
}

const byWoeid = new Map(places.map((place) => [place.woeid, place]));
const byPath = new Map(places.map((place) => [place.path, place]));
const searchKeys = places.map((place) => toSearchKey(`${place.name} ${place.region} ${place.country}`));

export const findByWoeid = (woeid: number) => byWoeid.get(woeid);

/** Places whose name begins with the text, then those that have a later word beginning with it. */
export function searchPlaces(text: string, limit: number): Place[] {
  const key = toSearchKey(text);
  if (!key) return [];
  const matches = (test: (searchKey: string) => boolean) =>
    places.filter((_, index) => test(searchKeys[index]!));
  const prefixMatches = matches((searchKey) => searchKey.startsWith(key));
  const wordMatches = matches((searchKey) => !searchKey.startsWith(key) && searchKey.includes(` ${key}`));
  return [...prefixMatches, ...wordMatches].slice(0, limit);
}

export function findNearest(latitude: number, longitude: number): Place {
  const closeness = (place: Place) =>
    Math.sin(latitude * RADIANS) * Math.sin(place.latitude * RADIANS) +
    Math.cos(latitude * RADIANS) *
      Math.cos(place.latitude * RADIANS) *
      Math.cos((longitude - place.longitude) * RADIANS);
  let nearest = places[0]!;
  let best = -Infinity;
  for (const place of places) {
    const value = closeness(place);
    if (value > best) [nearest, best] = [place, value];
  }
  return nearest;
}

/** The path of a web link without a leading language ("/en-US/weather/..."), query and letter case. */
function linkPathOf(link: string) {
  if (!URL.canParse(link)) return '';
  const segments = new URL(link).pathname.toLowerCase().split('/').filter(Boolean);
  return (/^[a-z]{2,3}(-[a-z0-9]{2,8})+$/.test(segments[0] ?? '') ? segments.slice(1) : segments).join('/');
}

export const findByLink = (link: string) => byPath.get(linkPathOf(link));

const BASE32 = '0123456789bcdefghjkmnpqrstuvwxyz';

/** Five characters: a cell of about five kilometres. */
export function geohash(latitude: number, longitude: number): string {
  const ranges = [
    { low: -180, high: 180, value: longitude },
    { low: -90, high: 90, value: latitude },
  ];
  let hash = '';
  for (let bit = 0, digit = 0; bit < 25; bit++) {
    const range = ranges[bit % 2]!;
    const middle = (range.low + range.high) / 2;
    const isUpper = range.value >= middle;
    range[isUpper ? 'low' : 'high'] = middle;
    digit = digit * 2 + Number(isUpper);
    if (bit % 5 === 4) {
      hash += BASE32[digit];
      digit = 0;
    }
  }
  return hash;
}
