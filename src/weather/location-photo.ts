import type { GetLocationPhotoQuery, TessaroTransformsInput } from '@/graphql/generated/graphql';

type PhotoResult = GetLocationPhotoQuery | null | undefined;

/** One of the sizes that a photo comes in, in pixels. */
export type LocationPhotoSource = { uri: string; width: number; height: number };

const fillTo = (resizeFillW: number, resizeFillH: number): TessaroTransformsInput => ({
  formatType: 'WEBP',
  quality: 85,
  operationOrder: ['dpr', 'resize_fill'],
  pixelRatio: 2,
  maxScalingFactor: 2,
  resizeFillW,
  resizeFillH,
});

/**
 * Every query of a photo sends exactly this list. The cache keeps the images under the transforms that made
 * them, so another list would miss what has been fetched ahead.
 */
export const LOCATION_PHOTO_TRANSFORMS = [fillTo(530, 640), fillTo(1041, 1536), fillTo(1360, 1020)];

const photoOf = (result: PhotoResult) => result?.zarvoWeatherData?.photo;
const imagesOf = (result: PhotoResult) => photoOf(result)?.image?.tessaroImagesV2 ?? [];

type Size = { width?: number | null; height?: number | null };

const areaOf = ({ width, height }: Size) => (width ?? 0) * (height ?? 0);
const hasOrientation = ({ width, height }: Size, isLandscape: boolean) =>
  Boolean(width && height && (isLandscape ? width > height : height > width));

/** The images of the wanted orientation, or else all of them, smallest first. */
export function getLocationPhotoSources(
  result: PhotoResult,
  { isLandscape }: { isLandscape: boolean },
): LocationPhotoSource[] {
  const sources = imagesOf(result)
    .flatMap((image) =>
      image?.url && image.width && image.height
        ? { uri: image.url, width: image.width, height: image.height }
        : [],
    )
    .sort((one, other) => areaOf(one) - areaOf(other));
  const wanted = sources.filter((source) => hasOrientation(source, isLandscape));
  return wanted.length > 0 ? wanted : sources;
}

/** The largest image of the wanted orientation, or else the first one, which may come without a size. */
export function getLocationPhotoUri(result: PhotoResult, { isLandscape = false } = {}): string | null {
  const images = imagesOf(result).filter((image) => image !== null);
  const [largest] = images
    .filter((image) => hasOrientation(image, isLandscape))
    .sort((one, other) => areaOf(other) - areaOf(one));
  return largest?.url || images[0]?.url || null;
}

export const getLocationPhotoId = (result: PhotoResult): string | null => photoOf(result)?.id ?? null;

export const getLocationPhotoAttributionText = (result: PhotoResult): string | null =>
  photoOf(result)?.attributionText?.trim() || null;

/** The string key and values of the photo's attribution. Null when none is due or a name is missing. */
export function getPhotoAttributionSpec(result: PhotoResult) {
  const { partner, partnerText: source } = photoOf(result)?.source ?? {};
  if (!source || partner === 'OTHER') return null;
  const vars = { source, attributionText: getLocationPhotoAttributionText(result) ?? '' };
  if (partner !== 'FLICKR') return { key: 'forecast.locationPhotoAttributionProviderOnly', vars } as const;
  return vars.attributionText
    ? ({ key: 'forecast.locationPhotoAttributionWithSource', vars } as const)
    : null;
}
