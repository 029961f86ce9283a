import { createElement, type ReactNode } from 'react';

type SvgDocumentProps = {
  /** A whole SVG document without a viewBox, made for a square of `designSize` points. */
  document: string;
  designSize: number;
  /** Width and height on the screen, in points. */
  size: number;
};

/**
 * Renders a decorative SVG document as an `<img>`: one DOM node instead of a dozen, no id clashes between icons, and
 * equal icons are decoded once.
 */
export function SvgDocument({ document, designSize, size }: SvgDocumentProps): ReactNode {
  const scalable = document.replace('<svg ', `<svg viewBox="0 0 ${designSize} ${designSize}" `);
  const src = `data:image/svg+xml,${encodeURIComponent(scalable)}`;
  // `flexShrink: 0` matches a `View`; an `<img>` shrinks by default.
  return createElement('img', {
    src,
    width: size,
    height: size,
    alt: '',
    draggable: false,
    style: { flexShrink: 0 },
  });
}
