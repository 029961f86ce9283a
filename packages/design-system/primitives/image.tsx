/*
 * Renders React Native's image with token props and CSS-like names for source, label and fit.
 * `splitProps` separates the tokens, which `tokenStyle` resolves for the current theme; raw width
 * and height follow them, and the caller's `style` comes last and wins.
 */
import { type ComponentProps, memo } from 'react';
import { Image as PlatformImage, type ImageSourcePropType, type ImageStyle } from 'react-native';
import { useThemeName } from '../theme/theme-runtime';
import type { LayoutProps } from './box';
import { splitProps } from './foundation-style';
import { tokenStyle } from './token-style';

const resizeModes = {
  cover: 'cover',
  contain: 'contain',
  fill: 'stretch',
  none: 'center',
  'scale-down': 'contain',
} as const;

type ImageProps = Omit<
  ComponentProps<typeof PlatformImage>,
  'src' | 'alt' | 'width' | 'height' | keyof LayoutProps
> &
  LayoutProps & {
    /** A URI, or a React Native image source. */
    src: string | ImageSourcePropType;
    /**
     * Becomes the accessibility label, unless the caller also passes `accessibilityLabel`, which
     * is spread later.
     */
    alt?: string;
    /**
     * Taken out before `splitProps` and not sent through `withoutEmpty`, so a width of 0 is kept.
     */
    width?: ImageStyle['width'];
    height?: ImageStyle['height'];
    contentFit?: keyof typeof resizeModes;
  };

/** For bundled images. Remote photos need the image view with a disk cache. */
export const Image = memo(function Image({
  src,
  alt,
  width,
  height,
  contentFit = 'cover',
  style,
  ...others
}: ImageProps) {
  const themeName = useThemeName();
  const [tokens, imageProps] = splitProps(others);
  return (
    <PlatformImage
      source={typeof src === 'string' ? { uri: src } : src}
      accessibilityLabel={alt}
      resizeMode={resizeModes[contentFit]}
      {...imageProps}
      style={[tokenStyle(themeName, tokens) as ImageStyle, { width, height }, style]}
    />
  );
});
