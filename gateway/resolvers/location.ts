/*
 * Describes a place for clients, with its names, position, region and web link.
 */
import { geohash, type Place } from '../places/places.ts';

/** The web site's host. The application's build reads the same variable. */
const linkHost = process.env.ZARVO_LINK_HOST ?? 'weather.zarvo.example';

/**
 * The label drops empty parts and those equal to the name, so a city-state is not named twice. A
 * town in the traits makes the place a POI, and only an explicit hasLink of false removes the
 * link.
 */
export function locationOf(place: Place) {
  const { woeid, name, latitude, longitude, timeZone, region, regionCode, country, countryCode, traits } =
    place;
  return {
    woeid,
    name,
    displayName: name,
    contextLabel: [traits.town, region, country].filter((part) => part && part !== name).join(', '),
    latitude,
    longitude,
    timezoneId: timeZone,
    type: traits.town ? 'POI' : 'TOWN',
    geohash: geohash(latitude, longitude),
    town: { name: traits.town ?? name, code: null },
    region: { name: region || null, code: regionCode || null },
    country: { name: country, code: countryCode },
    links: { zarvo: { url: traits.hasLink === false ? null : `https://${linkHost}/${place.path}` } },
  };
}
