import type { GetLocationPhotoQuery, TessaroTransformsInput } from '@/graphql/generated/graphql';
import type { Translate } from '@/i18n';

type PhotoResult = GetLocationPhotoQuery | null | undefined;

/** One of the sizes that a photo comes in, in pixels. */
export type LocationPhotoSource = { uri: string; width: number; height: number };

const cutTo = (resizeFillW: number, resizeFillH: number): TessaroTransformsInput => ({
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
export const LOCATION_PHOTO_TRANSFORMS = [cutTo(530, 640), cutTo(1041, 1536), cutTo(1360, 1020)];

const photoOf = (result: PhotoResult) => result?.zarvoWeatherData?.photo;
const imagesOf = (result: PhotoResult) => photoOf(result)?.image?.tessaroImagesV2 ?? [];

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
    .sort((one, other) => one.width * one.height - other.width * other.height);
  const wanted = sources.filter(({ width, height }) => (isLandscape ? width > height : height > width));
  return wanted.length > 0 ? wanted : sources;
}

export const getLocationPhotoId = (result: PhotoResult): string | null => photoOf(result)?.id ?? null;

/** The line that credits the photo. Nothing where no credit is due, or where nobody is named. */
export function getLocationPhotoCredit(result: PhotoResult, t: Translate): string | null {
  const { source, attributionText: author } = photoOf(result) ?? {};
  const attributionText = author?.trim();
  const partnerText = source?.partnerText;
  if (!partnerText || source?.partner === 'OTHER') return null;
  if (source?.partner !== 'FLICKR')
    return t('forecast.locationPhotoAttributionProviderOnly', { source: partnerText });
  return attributionText
    ? t('forecast.locationPhotoAttributionWithSource', { attributionText, source: partnerText })
    : null;
}
