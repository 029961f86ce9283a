import { searchPlaces } from './places/places.ts';

/** Forward geocoding in the map provider's response format: the best match, or none. */
export function geocode(text: string) {
  const [place] = searchPlaces(text, 1);
  const center = place?.traits.geocoded ?? (place && [place.longitude, place.latitude]);
  return {
    type: 'FeatureCollection',
    query: text.toLowerCase().split(/\s+/),
    features: center
      ? [
          {
            type: 'Feature',
            text: place!.name,
            place_name: [place!.name, place!.region, place!.country].filter(Boolean).join(', '),
            center,
            geometry: { type: 'Point', coordinates: center },
          },
        ]
      : [],
  };
}
