// Theme
export { breakpoints } from './theme/breakpoints';
export { createStyles } from './theme/create-styles';
export {
  AppliedTheme,
  ScopedTheme,
  themeRuntime,
  useTheme,
  useThemeName,
  useThemeRuntime,
} from './theme/theme-runtime';
export { type ThemeName, type ThemeTokens, themes } from './theme/themes';
export { withAlpha } from './theme/with-alpha';

// Typography
export {
  DEFAULT_CONTROL_MAX_FONT_SIZE_MULTIPLIER,
  DEFAULT_MAX_FONT_SCALE,
} from './typography/font-scaling-limits';
export {
  cappedTextStyle,
  isAxCategory,
  isLargeTextLayout,
  useFontScale,
  useIsLargeTextLayout,
} from './typography/large-text';
export {
  ANIMATION_DURATION,
  BUTTON_SPRING_CONFIG,
  ICON_SPRING_CONFIG,
  MOTION_CONFIG,
  SCALE_EFFECTS,
  motion,
} from './typography/motion';
export { fittingFontSize } from './typography/fitting-font-size';
export { textShadow } from './typography/text-shadow';

// Primitives
export { useAnimatedTheme, useAnimatedVariantColor } from './primitives/animated-theme';
export { Box, type BoxProps } from './primitives/box';
export { LorixGestureProvider } from './primitives/gesture-provider';
export { Image } from './primitives/image';
export { AnimatedPressable, Pressable, type PressableProps } from './primitives/pressable';
export { SpokenView } from './primitives/spoken-view';
export { HStack, VStack } from './primitives/stacks';
export { Text, type TextProps } from './primitives/text';

// Surfaces
export { Badge } from './surfaces/badge';
export { Card, CardDivider } from './surfaces/card';
export { SearchBarSurface, searchBarInk } from './surfaces/search-bar-surface';
export { SkeletonBone, SkeletonGroup, SkeletonVisibility } from './surfaces/skeleton';

// Icons
export { Icon, iconNames, type IconName, type IconProps, multicolorIconNames } from './icons/icon';
export { ICON_PIXEL_SIZES, ICON_SIZE_MAP, type IconSize } from './icons/icon-sizes';
export { IconSlot } from './icons/icon-slot';
export { svgMap } from './icons/multicolor-icons';
export { PinnedMulticolorIcon } from './icons/pinned-multicolor-icon';
export { SvgDocument } from './icons/svg-document';
export { useIconSize } from './icons/use-icon-size';
export { conditionDescriptionToSymbol, getWeatherIconName } from './icons/weather-condition';

// Components
export { BackgroundVideoView } from '@packages/platform/background-video-view';
export { AdjustableChart } from './components/adjustable-chart/adjustable-chart';
export { Button, type ButtonProps } from './components/button/button';
export { Checkbox, CheckboxIndicator, type CheckboxProps } from './components/checkbox/checkbox';
export { FormLabel } from './components/form-label/form-label';
export { IconButton, type IconButtonProps } from './components/icon-button/icon-button';
export { NestedScrollableHost } from './components/nested-scrollable-host/nested-scrollable-host';
export { PageControlView } from './components/page-control/page-control';
export { Popover, type PopoverProps } from './components/popover/popover';
export { PopoverContent } from './components/popover/popover-content';
export { PopoverDismiss } from './components/popover/popover-dismiss';
export { PopoverDescription, PopoverTitle } from './components/popover/popover-text';
export { PopoverTrigger } from './components/popover/popover-trigger';
export { ProgressiveBlur } from './components/progressive-blur/progressive-blur';
export { Radio, RadioIndicator } from './components/radio/radio';
export { RadioGroupContext, useRadioGroupContext } from './components/radio/radio-group-context';
export { bottomSafeArea, useBottomSafeArea } from './components/safe-area/bottom-safe-area';
export { cornerClearance } from './components/safe-area/corner-clearance';
export { useSideSafeArea } from './components/safe-area/side-safe-area';
export { Sheet } from './components/sheet/sheet';
export {
  SHEET_HEADER_HEIGHT,
  SheetHeader,
  type SheetHeaderAction,
} from './components/sheet-header/sheet-header';
export { Switch, type SwitchProps } from './components/switch/switch';
export { Tab } from './components/tabs/tab';
export { TabList } from './components/tabs/tab-list';
export { TabPanel } from './components/tabs/tab-panel';
export { Tabs, type TabsProps } from './components/tabs/tabs';
