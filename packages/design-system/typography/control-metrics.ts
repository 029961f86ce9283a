import type { TextStyle } from 'react-native';
import type { ComponentStyle } from '../theme/component-records';
import { componentStyle } from '../theme/component-style';
import type { ThemeTokens } from '../theme/themes';
import { type FontMetrics, fontMetrics } from './font-metrics';

type Theme = Pick<ThemeTokens, 'components'>;

/** Line height per font size for a face without metrics. */
const FALLBACK_LINE_FACTOR = 1.3;
const DEFAULT_ICON_SIZE = 16;

function metricsOf(fontFamily: string | undefined): FontMetrics | undefined {
  // In a browser the face is followed by its fallbacks.
  const face = fontFamily?.split(',')[0];
  return face !== undefined && Object.hasOwn(fontMetrics, face) ? fontMetrics[face] : undefined;
}

/** Converts font units to whole points, rounding up. Negative units give 0. */
const pointsOf = (units: number, { unitsPerEm }: FontMetrics, size: number) =>
  Math.ceil((Math.max(0, units) / unitsPerEm) * size);

/** A line height that clips no icon: some outlines extend past the font's ascent or descent. */
export function getSafeIconCell(size: number): number {
  const metrics = metricsOf('lorix-icons');
  if (!metrics) return Math.ceil(size * FALLBACK_LINE_FACTOR);
  const { ascent, descent, bbox } = metrics;
  return (
    Math.ceil(size) +
    pointsOf(bbox.maxY - ascent, metrics, size) +
    pointsOf(descent - bbox.minY, metrics, size)
  );
}

/** A line height that covers the font's ascent, descent and line gap. */
function getSafeLine(size: number, face: string | undefined): number {
  const metrics = metricsOf(face);
  if (!metrics) return Math.ceil(size * FALLBACK_LINE_FACTOR);
  const { ascent, descent, lineGap } = metrics;
  return [ascent, -descent, lineGap].reduce((sum, units) => sum + pointsOf(units, metrics, size), 0);
}

const paddingOf = ({ paddingVertical, padding }: ComponentStyle) => paddingVertical ?? padding ?? 0;
const iconSizeOf = ({ fontSize, lineHeight }: ComponentStyle) => fontSize ?? lineHeight ?? DEFAULT_ICON_SIZE;

type ButtonScale = number | { label: number; icon: number; iconCell?: number };

/**
 * A button's metrics at a font scale. The height follows the size tokens; the padding shrinks to fit the taller,
 * non-clipping line heights.
 */
export function getButtonControlMetrics(theme: Theme, size: string, scale: ButtonScale = 1) {
  const [root, icon, text] = ['root', 'icon', 'rootText'].map((part) =>
    componentStyle(theme, `button/size/${size}/${part}/rest`),
  ) as [ComponentStyle, ComponentStyle, ComponentStyle];
  const scales = typeof scale === 'number' ? { label: scale, icon: scale } : scale;
  const iconSize = iconSizeOf(icon);
  const labelSize = text.fontSize ?? iconSize;
  const tokenLine = text.lineHeight ?? labelSize;

  const minHeight = Math.ceil(
    2 * paddingOf(root) + Math.max(iconSize * scales.icon, tokenLine * scales.label),
  );
  const labelLineHeight = Math.max(tokenLine, getSafeLine(labelSize, text.fontFamily));
  const iconCellHeight = getSafeIconCell(iconSize);
  const content = Math.max(labelLineHeight * scales.label, iconCellHeight * (scales.iconCell ?? scales.icon));
  return {
    minHeight,
    labelLineHeight,
    iconCellHeight,
    paddingVertical: Math.max(0, (minHeight - content) / 2),
  };
}

/** The sizes whose height the theme may fix. */
const fixedHeightSizes = ['xs', 'sm', 'md', 'lg'];

export function getIconButtonControlMetrics(theme: Theme, size: string, scale = 1) {
  const root = componentStyle(theme, `iconButton/size/${size}/root/rest`);
  const icon = componentStyle(theme, `iconButton/size/${size}/icon/rest`);
  const iconSize = iconSizeOf(icon);
  const line = Math.max(iconSize, icon.lineHeight ?? iconSize);
  const fixedHeight = fixedHeightSizes.includes(size) ? root.height : undefined;

  const minHeight = fixedHeight ?? Math.ceil(2 * paddingOf(root) + line * scale);
  const iconCellHeight = getSafeIconCell(iconSize);
  const content = Math.max(iconSize, iconCellHeight) * scale;
  return {
    minHeight,
    iconCellHeight,
    paddingVertical: Math.max(0, (minHeight - content) / 2),
    hasExplicitHeight: fixedHeight !== undefined,
  };
}

export const getIconButtonIconSize = (theme: Theme, size: string): number =>
  iconSizeOf(componentStyle(theme, `iconButton/size/${size}/icon/rest`));

export const getButtonTextStyle = <Style extends Pick<TextStyle, 'lineHeight'>>(
  textStyle: Style,
  lineHeight: number,
) => ({ ...textStyle, lineHeight });
