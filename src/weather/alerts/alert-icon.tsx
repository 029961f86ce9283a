import {
  DEFAULT_CONTROL_MAX_FONT_SIZE_MULTIPLIER,
  Icon,
  ICON_SIZE_MAP,
  type IconSize,
  SvgDocument,
} from '@design-system';
import { useFontScale } from '@design-system/typography/font-scaling';
import { SEVERITY_TIER_COLORS, severityAliasColor } from './severity-colors';

type AlertIconProps = {
  /** Names the colour. Where it doesn't, the icon is a yellow sign. */
  colorToken?: { alias?: string | null } | null;
  size?: IconSize;
};

/** Stands beside the title of an alert. That says it all, so screen readers pass over the icon. */
export function AlertIcon({ colorToken, size = 'md' }: AlertIconProps) {
  const color = severityAliasColor(colorToken?.alias);
  if (!color) return <WarningIcon size={size} />;
  return <Icon name="Warning" variant="fill" size={size} dangerouslySetColor={color} aria-hidden />;
}

const warningSign = `<svg xmlns="http://www.w3.org/2000/svg" fill="none">
  <path fill="${SEVERITY_TIER_COLORS.moderate}" d="M12.43 3.25a.5.5 0 0 0-.86 0l-9.5 17a.5.5 0 0 0 .43.75h19a.5.5 0 0 0 .43-.75z"/>
  <path fill="#000" d="M11.1 10.4h1.8v5.2h-1.8zM12 16.43a1.07 1.07 0 1 1 0 2.14 1.07 1.07 0 0 1 0-2.14z"/>
</svg>`;

function WarningIcon({ size = 'md' }: { size?: IconSize }) {
  const designSize = ICON_SIZE_MAP[size];
  const fontScale = useFontScale(DEFAULT_CONTROL_MAX_FONT_SIZE_MULTIPLIER, designSize);
  return <SvgDocument document={warningSign} designSize={24} size={Math.round(designSize * fontScale)} />;
}
