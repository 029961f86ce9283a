/*
 * Picks a very short headline to go with a current reading of wind, humidity, UV or visibility.
 * Wind and UV are also compared with the hours ahead, while humidity and visibility go by the
 * present weather alone. The order of the tests is part of the logic, because the first match
 * decides and each later limit assumes that the earlier ones failed.
 */
import { isDaylight } from '../model/condition.ts';
import type { Forecast, Hour } from '../model/forecast.ts';
import type { Weather } from '../model/weather.ts';
import { pick } from './pick.ts';

/** Headlines of about twenty characters for the current readings: the trend, or a piece of advice. */

const HOURS_AHEAD = 8;

export function windOutlook(forecast: Forecast, seed: number): string {
  const later = forecast.nextHours(HOURS_AHEAD + 1).at(-1)!.weather.wind;
  const now = forecast.now.wind;
  // A change of more than 2 metres per second outranks the present strength: with 1 now and 4
  // later, the text is about more wind and not about still air.
  if (now - later > 2) return pick(['Calmer later on', 'Easing off soon'], seed);
  if (later - now > 2) return pick(['Picking up later', 'Windier hours ahead'], seed);
  if (now < 2) return pick(['Hardly a leaf moves', 'Still air for now'], seed);
  return pick(['Steady for now', 'Little change today'], seed);
}

export function humidityOutlook({ humidity, dewPoint }: Weather, seed: number): string {
  // Dryness comes before the dew point, so hot air with a low relative humidity gets the advice to
  // drink, even at a dew point of 20 °C.
  if (humidity < 0.35) return pick(['Drink a little more', 'Dry on skin and lips'], seed);
  if (dewPoint >= 20) return pick(['Sticky, take it slow', 'Muggy and close'], seed);
  if (dewPoint >= 16) return pick(['A little muggy', 'Slightly sticky air'], seed);
  if (humidity > 0.85) return pick(['Damp and cool', 'Laundry dries slowly'], seed);
  return pick(['Fresh, pleasant air', 'Easy to breathe'], seed);
}

export function uvOutlook(now: Weather, hoursLeft: readonly Hour[], seed: number): string {
  // Including the present value keeps the maximum meaningful when no hours are left.
  const highest = Math.max(now.uvIndex, ...hoursLeft.map(({ weather }) => weather.uvIndex));
  if (highest < 0.5) return isDaylight(now) ? 'Hardly any sun' : 'Back after sunrise';
  if (highest < 2.5) return pick(['No need for shade', 'Gentle sun today'], seed);
  // With a peak of 6 still to come and 2 now, the rise is the news. At 3 or more now, the advice
  // for a peak of 6 follows instead: "Wear sunscreen" or "Cover up outside".
  if (now.uvIndex < highest / 2) return pick(['Stronger sun later', 'Sun gains strength'], seed);
  if (highest < 5.5) return pick(['A little shade helps', 'A hat is a good idea'], seed);
  if (highest < 7.5) return pick(['Wear sunscreen', 'Cover up outside'], seed);
  return pick(['Stay in the shade', 'Keep out of the sun'], seed);
}

export function visibilityOutlook({ visibilityKm, fog }: Weather, seed: number): string {
  if (visibilityKm < 1) return pick(['Drive with care', 'Barely any view'], seed);
  // Fog is named as the cause only above 0.3; otherwise the text leaves the cause open.
  if (visibilityKm < 4) return fog > 0.3 ? 'Fog hides the view' : 'The view is short';
  if (visibilityKm < 10) return pick(['A soft, hazy view', 'Distant hills fade'], seed);
  return pick(['Far views all around', 'Clear for miles'], seed);
}
