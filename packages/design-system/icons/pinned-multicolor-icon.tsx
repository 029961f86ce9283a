import { Icon } from './icon';
import { svgMap } from './multicolor-icons';
import { SvgDocument } from './svg-document';

type PinnedMulticolorIconProps = {
  name?: string | null;
  scheme: 'light' | 'dark';
  /** Width and height in points. */
  size: number;
};

/** A multicolour icon in a fixed scheme, for photos and coloured cards whose background ignores the theme. */
export function PinnedMulticolorIcon({ name, scheme, size }: PinnedMulticolorIconProps) {
  if (!name) return null;
  const document = svgMap[`${name}-${scheme}-32`];
  if (!document) return <Icon name={name} variant="multicolor" dangerouslySetSize={size} />;
  return <SvgDocument document={document} designSize={32} size={size} />;
}
