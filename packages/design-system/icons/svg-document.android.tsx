import type { ComponentProps } from 'react';
import { SvgXml } from 'react-native-svg';
import type { SvgDocument as BrowserSvgDocument } from './svg-document';

export function SvgDocument({ document, designSize, size }: ComponentProps<typeof BrowserSvgDocument>) {
  return (
    <SvgXml
      xml={document}
      width={size}
      height={size}
      viewBox={`0 0 ${designSize} ${designSize}`}
      aria-hidden
    />
  );
}
