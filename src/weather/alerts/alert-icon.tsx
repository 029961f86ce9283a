import { Icon, type IconSize, SvgDocument, useIconSize } from '@packages/design-system';
import { SEVERITY_WARNING_YELLOW, severityAliasColor, severityColor } from './severity-colors';

type AlertIconProps = {
  /** Without an alias, the icon is the built-in yellow warning sign. */
  colorToken?: { alias?: string | null } | null;
  /** Decides the colour when the theme lacks the token's alias. */
  severity?: string | null;
  size?: IconSize;
};

/** Decorative: the alert's title beside it carries the meaning. */
export function AlertIcon({ colorToken, severity, size = 'md' }: AlertIconProps) {
  if (!colorToken?.alias) return <WarningIcon size={size} />;
  const color = severityAliasColor(colorToken.alias) ?? severityColor(severity);
  return <Icon name="Warning" variant="fill" size={size} dangerouslySetColor={color} aria-hidden />;
}

const warningSign = `<svg xmlns="http://www.w3.org/2000/svg" fill="none">
  <path fill="${SEVERITY_WARNING_YELLOW}" d="M12.43 3.25a.5.5 0 0 0-.86 0l-9.5 17a.5.5 0 0 0 .43.75h19a.5.5 0 0 0 .43-.75z"/>
  <path fill="#000" d="M11.1 10.4h1.8v5.2h-1.8zM12 16.43a1.07 1.07 0 1 1 0 2.14 1.07 1.07 0 0 1 0-2.14z"/>
</svg>`;

function WarningIcon({ size = 'md' }: { size?: IconSize }) {
  return <SvgDocument document={warningSign} designSize={24} size={useIconSize(size)} />;
}
