import type { LocationPhoto } from '@/graphql/documents/photo';
import type { GetLocationPhotoQuery } from '@/graphql/generated/graphql';
import '@/i18n/set-up';
import { i18n } from '@/i18n';
import { getLocationPhotoSources, getLocationPhotoUri, getPhotoAttributionSpec } from './location-photo';

const response = (photo: Partial<LocationPhoto> | null): GetLocationPhotoQuery => ({
  zarvoWeatherData: {
    photo: photo && { id: null, attributionText: null, source: null, image: null, ...photo },
  },
});

const image = (url: string | null, width: number | null, height: number | null) => ({ url, width, height });
const large = image('large', 2082, 3072);
const small = image('small', 1060, 1280);
const wide = image('wide', 2720, 2040);
const square = image('square', 500, 500);

it.each([
  ['portrait images in a portrait window', false, [large, wide, null, small, square], ['small', 'large']],
  ['the landscape image in a landscape window', true, [large, wide, small], ['wide']],
  [
    'all images when none has the right orientation',
    true,
    [large, square, small],
    ['square', 'small', 'large'],
  ],
  ['only images with a URL and a size', false, [image('a', null, 9), image(null, 1, 2), wide], ['wide']],
])('offers %s', (_, isLandscape, tessaroImagesV2, expected) => {
  const sources = getLocationPhotoSources(response({ image: { tessaroImagesV2 } }), { isLandscape });
  expect(sources.map(({ uri }) => uri)).toEqual(expected);
});

it.each([
  ['the largest portrait image', false, [wide, small, large], 'large'],
  ['the largest landscape image', true, [large, wide], 'wide'],
  [
    'the first image when none has a size',
    false,
    [null, image('a', null, null), image('b', null, null)],
    'a',
  ],
])('picks %s as the single URI', (_, isLandscape, tessaroImagesV2, expected) => {
  expect(getLocationPhotoUri(response({ image: { tessaroImagesV2 } }), { isLandscape })).toBe(expected);
});

it.each([undefined, null, { zarvoWeatherData: null }, response(null), response({})])(
  'has neither sources nor a credit for %j',
  (result) => {
    expect(getLocationPhotoSources(result, { isLandscape: false })).toEqual([]);
    expect([getLocationPhotoUri(result), getPhotoAttributionSpec(result)]).toEqual([null, null]);
  },
);

it.each([
  ['FLICKR', 'Flickr', ' Ann ', 'Photo © by Ann on Flickr'],
  ['FLICKR', 'Flickr', '  ', null],
  ['OTHER', 'Somebody', 'Ann', null],
  ['ZARVO', 'Zarvo Landscapes', 'Ann', 'Photo © Zarvo Landscapes'],
  ['ZARVO', null, 'Ann', null],
])('credits %s, %s, "%s" as %s', (partner, partnerText, attributionText, expected) => {
  const result = response({ attributionText, source: { partner, partnerText } });
  const spec = getPhotoAttributionSpec(result);
  expect(spec && i18n.t(spec.key, spec.vars)).toBe(expected);
});
