import {
  GetDailySummaryDocument,
  GetLocationPhotoDocument,
  GetMoonDocument,
  SearchLocationsDocument,
} from './documents';
import { buildWeatherQueryInput, withWeatherVariables } from './query-input';

const coordinates = { latitude: 0, longitude: -180 };

it.each([
  [{ woeid: 0, coordinates }, { woeid: 0 }],
  [{ woeid: Number.NaN, coordinates }, coordinates],
  [{ woeid: null, coordinates: { ...coordinates, latitude: Number.NaN } }, null],
  [{ coordinates: null }, null],
])('builds from %o the input %o', (place, expected) => {
  expect(buildWeatherQueryInput(place)).toEqual(expected);
});

it('fills in units and language where the document declares them and the caller gave none', () => {
  const fill = (document: any, variables?: object, language?: string) =>
    withWeatherVariables<object>(document, variables, 'METRIC', language);

  expect(fill(GetDailySummaryDocument, { woeid: 7, lang: null }, 'de-DE')).toEqual({
    woeid: 7,
    lang: 'de-DE',
    unit: 'METRIC',
  });
  expect(fill(SearchLocationsDocument, { unit: 'IMPERIAL', lang: 'fr-FR' })).toEqual({
    unit: 'IMPERIAL',
    lang: 'fr-FR',
  });
  expect(fill(GetMoonDocument, undefined, '')).toEqual({ lang: 'en-US' });
  expect(fill(GetLocationPhotoDocument, { input: { woeid: 7 } })).toEqual({ input: { woeid: 7 } });
});
