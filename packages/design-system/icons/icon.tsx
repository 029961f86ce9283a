import { memo, type Ref } from 'react';
import { type HostInstance, StyleSheet, type TextProps, View } from 'react-native';
import { type FoundationProps, splitProps } from '../primitives/foundation-style';
import { PlatformText } from '../primitives/platform-text';
import { tokenStyle } from '../primitives/token-style';
import { useThemeName } from '../theme/theme-runtime';
import { font } from '../theme/typography';
import { getSafeIconCell } from '../typography/control-metrics';
import { useComponentFontScale, useMaxFontSizeMultiplier } from '../typography/font-scaling';
import { glyphFor, type IconName } from './glyphs';
import { ICON_SIZE_MAP, type IconSize } from './icon-sizes';
import { type MulticolorIconName, svgMap } from './multicolor-icons';
import { SvgDocument } from './svg-document';

export { glyphNames as iconNames, type IconName } from './glyphs';
export { svgGlyphNames as multicolorIconNames } from './multicolor-icons';

type BoxProp = 'backgroundColor' | 'flexShrink' | `${'border' | 'spacing' | 'offset'}${string}`;
type BoxProps = { [Prop in keyof FoundationProps as Extract<Prop, BoxProp>]: FoundationProps[Prop] };

export type IconProps = BoxProps &
  Omit<TextProps, 'children' | 'maxFontSizeMultiplier' | 'ref'> & {
    /** Any string is accepted, since the weather service sends icon names. An unknown one renders nothing. */
    name: IconName | MulticolorIconName | (string & {});
    /** "multicolor" picks its artwork by theme and ignores colours, borders, spacing and `style`. */
    variant?: 'outline' | 'fill' | 'multicolor';
    size?: IconSize;
    color?: FoundationProps['color'];
    /** A colour from outside the theme. */
    dangerouslySetColor?: string;
    /** An exact size in points. `size` still selects the artwork. */
    dangerouslySetSize?: number;
    maxFontSizeMultiplier?: number;
    /** Lifts the control cap on font scaling, unless `maxFontSizeMultiplier` is given. */
    inheritFontScaling?: boolean;
    ref?: Ref<HostInstance>;
  };

export const Icon = memo(function Icon(props: IconProps) {
  return props.variant === 'multicolor' ? <MulticolorIcon {...props} /> : <OutlineOrFillIcon {...props} />;
});

function useFontScaleCap({ maxFontSizeMultiplier, inheritFontScaling }: IconProps) {
  const cap = useMaxFontSizeMultiplier('control', maxFontSizeMultiplier);
  return inheritFontScaling && maxFontSizeMultiplier === undefined ? undefined : cap;
}

/** react-native-web supports only `aria-hidden`, so the native props are mapped to it. */
function isHidden({ accessibilityElementsHidden, importantForAccessibility, ...props }: IconProps) {
  return props['aria-hidden'] ?? (accessibilityElementsHidden || importantForAccessibility?.startsWith('no'));
}

function OutlineOrFillIcon(props: IconProps) {
  const {
    name,
    variant = 'outline',
    size = 'md',
    color = 'primary',
    flexShrink = '0',
    dangerouslySetColor,
    dangerouslySetSize,
    inheritFontScaling: _,
    style,
    ...others
  } = props;
  const [tokens, textProps] = splitProps(others);
  const designSize = ICON_SIZE_MAP[size];
  const fontSize = dangerouslySetSize || designSize;
  const themeName = useThemeName();
  return (
    <PlatformText
      accessibilityRole="image"
      accessibilityLabel={name}
      {...textProps}
      aria-hidden={isHidden(props)}
      maxFontSizeMultiplier={useFontScaleCap(props)}
      style={[
        styles.glyph,
        { fontSize, lineHeight: getSafeIconCell(fontSize) },
        tokenStyle(themeName, { ...tokens, color, flexShrink }),
        dangerouslySetColor ? { color: dangerouslySetColor } : undefined,
        style,
      ]}
    >
      {glyphFor(name, variant, designSize)}
    </PlatformText>
  );
}

function MulticolorIcon(props: IconProps) {
  const {
    name,
    size = 'md',
    dangerouslySetSize,
    allowFontScaling,
    flexShrink = '0',
    backgroundColor,
  } = props;
  const designSize = ICON_SIZE_MAP[size];
  const renderedSize = dangerouslySetSize ?? designSize;
  const cap = useFontScaleCap(props);
  const scale = useComponentFontScale(allowFontScaling === false ? 1 : cap, renderedSize);
  const themeName = useThemeName();
  const key = `${name}-${themeName}-${designSize}`;
  const document = svgMap[key];
  if (!document) {
    console.warn(`Multicolor icon "${key}" not found`);
    return null;
  }
  return (
    <View
      accessible={props.accessible}
      accessibilityRole={props.accessibilityRole ?? 'image'}
      accessibilityLabel={props.accessibilityLabel ?? name}
      accessibilityHint={props.accessibilityHint}
      accessibilityState={props.accessibilityState}
      accessibilityValue={props.accessibilityValue}
      accessibilityElementsHidden={props.accessibilityElementsHidden}
      importantForAccessibility={props.importantForAccessibility}
      aria-hidden={isHidden(props)}
      testID={props.testID}
      style={tokenStyle(themeName, { flexShrink, backgroundColor })}
    >
      <SvgDocument document={document} designSize={designSize} size={Math.round(renderedSize * scale)} />
    </View>
  );
}

const styles = StyleSheet.create({
  glyph: { fontFamily: font.icons, textAlign: 'center', textAlignVertical: 'center' },
});
