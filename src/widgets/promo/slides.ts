import type { ImageSourcePropType } from 'react-native';
import type { WidgetSize } from '../widget-bridge';

export type WidgetPromoSlide = {
  size: WidgetSize;
  /** Made by tools/assets/draw-widget-previews.ts. */
  preview: () => ImageSourcePropType;
  width: number;
  height: number;
  labelKey: `widgetPromo.sizes.${WidgetSize}.label`;
};

export const WIDGET_PROMO_SLIDES: WidgetPromoSlide[] = [
  {
    size: '2x2',
    preview: () => require('../../../assets/widget/promo-2x2.png'),
    width: 138,
    height: 138,
    labelKey: 'widgetPromo.sizes.2x2.label',
  },
  {
    size: '4x2',
    preview: () => require('../../../assets/widget/promo-4x2.png'),
    width: 202,
    height: 138,
    labelKey: 'widgetPromo.sizes.4x2.label',
  },
  {
    size: '4x3',
    preview: () => require('../../../assets/widget/promo-4x3.png'),
    width: 202,
    height: 161,
    labelKey: 'widgetPromo.sizes.4x3.label',
  },
];

export const WIDGET_PROMO_PREVIEW_HEIGHT = 185;
export const WIDGET_PROMO_PREVIEW_RADIUS = 17;
export const WIDGET_PROMO_PREVIEW_MAX_WIDTH = Math.max(...WIDGET_PROMO_SLIDES.map(({ width }) => width));
export const SLIDE_GAP = 6;

/** The widths at full size. A narrower track scales them down. */
const fullWidth = { track: 372, slide: 278, button: 240 };
const PREVIEW_SIDE_MARGIN = 32;

export const slideWidthFor = (trackWidth: number): number =>
  Math.min(Math.round((trackWidth * fullWidth.slide) / fullWidth.track), fullWidth.slide);

export const buttonWidthFor = (slideWidth: number): number =>
  Math.round((slideWidth * fullWidth.button) / fullWidth.slide);

/** The first and the last slide rest at the ends of the track, the others at its centre. */
export function snapOffsets(count: number, slideWidth: number, trackWidth: number): number[] {
  const step = slideWidth + SLIDE_GAP;
  const end = Math.max(0, count * step - SLIDE_GAP - trackWidth);
  return Array.from({ length: count }, (_, index) => {
    if (index === 0) return 0;
    if (index === count - 1) return end;
    const centred = Math.round(index * step - (trackWidth - slideWidth) / 2);
    return Math.min(Math.max(centred, 0), end);
  });
}

/** All previews shrink by the same factor, so that they keep their proportions to each other. */
export function previewSize({ width, height }: WidgetPromoSlide, slideWidth: number) {
  const room = Math.max(slideWidth - 2 * PREVIEW_SIDE_MARGIN, 0);
  const scale = Math.min(1, room / WIDGET_PROMO_PREVIEW_MAX_WIDTH);
  return {
    width: Math.round(width * scale),
    height: Math.round(height * scale),
    borderRadius: Math.round(WIDGET_PROMO_PREVIEW_RADIUS * scale),
  };
}
