import { createElement } from 'react';

type SvgDocumentProps = {
  /** A whole SVG document without a viewBox, made for a square of `designSize` points. */
  document: string;
  designSize: number;
  /** Width and height on the screen, in points. */
  size: number;
};

/**
 * Draws an SVG document, unseen by the screen reader. As an image it is one element instead of a dozen,
 * its identifiers can't clash with those of another icon, and the browser decodes equal ones once.
 */
export function SvgDocument({ document, designSize, size }: SvgDocumentProps) {
  const scalable = document.replace('<svg ', `<svg viewBox="0 0 ${designSize} ${designSize}" `);
  const src = `data:image/svg+xml,${encodeURIComponent(scalable)}`;
  // Views never shrink by themselves, images do.
  return createElement('img', {
    src,
    width: size,
    height: size,
    alt: '',
    draggable: false,
    style: { flexShrink: 0 },
  });
}
