/*
 * Picks a landscape photo that matches the current sky and light, and moves on to the next view
 * when the client names the last one it saw. That view is read back from the photo's id, so no
 * state is kept between requests. Image URLs are built for each requested size.
 */
import { conditionOf, type SkyKey } from '../model/condition.ts';
import { clamp } from '../model/math.ts';
import { solarHourAt } from '../model/sun.ts';
import type { Place } from '../places/places.ts';
import type { PlaceContext } from './context.ts';

/**
 * The positions in this list and the next are written into photo ids, so reordering them changes
 * the ids.
 */
const skies: readonly SkyKey[] = ['clear', 'partly', 'cloudy', 'rain', 'snow', 'fog', 'storm'];
const lights = ['night', 'dawn', 'day', 'dusk'] as const;
type Light = (typeof lights)[number];

/** Dawn and dusk last while the sun is within this angle of the horizon. */
const TWILIGHT_DEGREES = 6;

type Transform = {
  resizeFillW?: number | null;
  resizeFillH?: number | null;
  pixelRatio?: number | null;
  maxScalingFactor?: number | null;
};

function lightOf(sunElevation: number, place: Place, epochSeconds: number): Light {
  if (sunElevation > TWILIGHT_DEGREES) return 'day';
  if (sunElevation < -TWILIGHT_DEGREES) return 'night';
  const solarHour = solarHourAt(place.longitude, epochSeconds);
  // Near the horizon the elevation alone cannot tell morning from evening, so the solar hour
  // decides.
  return solarHour < 12 ? 'dawn' : 'dusk';
}

/** Sixteen hexadecimal digits: the place, the view, its light and its sky. */
const photoId = (woeid: number, view: number, light: Light, sky: SkyKey) =>
  [woeid.toString(16).padStart(8, '0'), view, lights.indexOf(light), skies.indexOf(sky), 0]
    .map((part, position) => (position === 0 ? part : String(part).padStart(2, '0')))
    .join('');

const credits = [
  { attributionText: null, source: { partner: 'ZARVO', partnerText: 'Zarvo Landscapes' } },
  { attributionText: 'Zarvo Studio', source: { partner: 'FLICKR', partnerText: 'Zarvo Gallery' } },
  { attributionText: null, source: { partner: 'OTHER', partnerText: null } },
];

export function photo(context: PlaceContext, lastSeenPhotoId: string | null | undefined) {
  const { place, forecast, origin, epochSeconds } = context;
  // A trait of 0 must survive here, so the default applies only when it is absent.
  const views = place.traits.photos ?? credits.length;
  if (views === 0) return null;
  const { sky } = conditionOf(forecast.now);
  const light = lightOf(forecast.now.sunElevationDegrees, place, epochSeconds);
  // Characters 8 and 9 of the id hold the view. In 0000047d01020300 they are 01, so of three views
  // the next is 2, and after that 0. Without an id, -1 leads to view 0; unreadable digits do too.
  const lastSeenView = lastSeenPhotoId ? Number(lastSeenPhotoId.slice(8, 10)) : -1;
  const view = Number.isInteger(lastSeenView) ? (lastSeenView + 1) % views : 0;
  return {
    id: photoId(place.woeid, view, light, sky),
    ...credits[view]!,
    image: {
      tessaroImagesV2: ({ transformInputs }: { transformInputs: (Transform | null)[] }) =>
        transformInputs.map((transform) => {
          // A null stays in the list, so results line up with the inputs.
          if (!transform) return null;
          // Without a maxScalingFactor the scale is at most 1. A ratio of 3 with a maximum of 2
          // turns 400 points into 800 pixels. Each side is limited on its own, so extreme sizes
          // can change the proportions.
          const scale = Math.min(transform.pixelRatio ?? 1, transform.maxScalingFactor ?? 1);
          const side = (points: number | null | undefined) =>
            Math.round(clamp((points ?? 600) * scale, 16, 4096));
          const [width, height] = [side(transform.resizeFillW), side(transform.resizeFillH)];
          return {
            width,
            height,
            url: `${origin}/photos/${place.woeid}/${view}/${light}-${sky}/${width}x${height}.jpg`,
          };
        }),
    },
  };
}
