import { type ComponentProps, createContext, type ReactNode, use, useState } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { type Edge, type EdgeInsets, useSafeAreaInsets } from 'react-native-safe-area-context';
import { useWindow } from '@packages/platform/window';
import { Box, type BoxProps } from '../../primitives/box';
import { useSideSafeArea } from '../safe-area/side-safe-area';
import { SHEET_HEADER_HEIGHT, SheetHeader, type SheetHeaderProps } from '../sheet-header/sheet-header';

type SheetLayout = {
  floating: boolean;
  topInset: number;
  /** The height of the header below the top inset. */
  headerHeight: number;
  onHeaderHeightChange: (height: number) => void;
};

const SheetContext = createContext<SheetLayout | null>(null);

function useSheet(slot: string): SheetLayout {
  const sheet = use(SheetContext);
  if (!sheet) throw new Error(`<Sheet.${slot}> must be rendered inside <Sheet>.`);
  return sheet;
}

type SheetProps = {
  /** Usually one `Sheet.Header` and one `Sheet.Content`. */
  children?: ReactNode;
  /** Whether the header overlays the content. */
  floating?: boolean;
  /** For a route sized to its content: caps the sheet at the window's height, so that long content scrolls. */
  fitted?: boolean;
  /** Whether the sheet keeps clear of the system bars at its top and bottom. It always does at its sides. */
  edges?: readonly Edge[];
  backgroundColor?: BoxProps['backgroundColor'];
  style?: StyleProp<ViewStyle>;
};

/** The frame of a screen that is shown as a sheet. */
export function Sheet({
  children,
  floating = true,
  fitted = false,
  edges,
  backgroundColor,
  style,
}: SheetProps) {
  const { height: windowHeight } = useWindow();
  const insets = useSafeAreaInsets();
  const sidePadding = useSideSafeArea();
  const topInset = edges?.includes('top') ? insets.top : 0;
  const [headerHeight, setHeaderHeight] = useState(SHEET_HEADER_HEIGHT);
  const layout: SheetLayout = {
    floating,
    topInset,
    headerHeight,
    onHeaderHeightChange: (height) => setHeaderHeight(height - topInset),
  };
  // Android measures a form sheet's content without a height limit, then places it below the status bar.
  const heightLimit = fitted && { maxHeight: windowHeight - insets.top };
  return (
    <SheetContext value={layout}>
      <View style={[shrinking, heightLimit, sidePadding, edges && edgePadding(edges, insets), style]}>
        {backgroundColor && (
          <Box backgroundColor={backgroundColor} pointerEvents="none" style={StyleSheet.absoluteFill} />
        )}
        {children}
      </View>
    </SheetContext>
  );
}

const shrinking: ViewStyle = { flexShrink: 1 };

function edgePadding(edges: readonly Edge[], insets: EdgeInsets): ViewStyle {
  const inset = (edge: Edge) => (edges.includes(edge) ? insets[edge] : 0);
  return {
    paddingTop: inset('top'),
    paddingBottom: inset('bottom'),
  };
}

function Header(props: Omit<SheetHeaderProps, 'floating' | 'topInset' | 'sidePadding' | 'onHeightChange'>) {
  const sidePadding = useSideSafeArea();
  const { floating, topInset, onHeaderHeightChange } = useSheet('Header');
  return (
    <SheetHeader
      {...props}
      floating={floating}
      topInset={topInset}
      sidePadding={sidePadding}
      onHeightChange={onHeaderHeightChange}
    />
  );
}

type SheetContentProps = ComponentProps<typeof ScrollView> & {
  scroll?: boolean;
  /** Added to the bottom inset, in points. */
  bottomClearance?: number;
};

function Content({
  scroll = true,
  bottomClearance = 16,
  children,
  style,
  contentContainerStyle,
  ...scrollViewProps
}: SheetContentProps) {
  const { floating, headerHeight } = useSheet('Content');
  const { bottom } = useSafeAreaInsets();
  const paddingTop = floating ? headerHeight : 0;
  const padding = { paddingTop, paddingBottom: bottom + bottomClearance };

  if (!scroll)
    return (
      <Box flex="1" style={[padding, style]}>
        {children}
      </Box>
    );
  return (
    <ScrollView
      // Focusable, so that the arrow keys scroll it even without focusable children.
      tabIndex={0}
      // On Android a sheet otherwise takes the drag, and closes instead of scrolling back up.
      nestedScrollEnabled
      style={style}
      {...scrollViewProps}
      contentInsetAdjustmentBehavior="never"
      scrollIndicatorInsets={{ top: paddingTop }}
      contentContainerStyle={[padding, contentContainerStyle]}
    >
      {children}
    </ScrollView>
  );
}

Sheet.Header = Header;
Sheet.Content = Content;
