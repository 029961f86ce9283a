/*
 * Stacks an onboarding step from back to front: the background video, a black scrim at 18 percent
 * opacity, and a scroll view that holds the card. The layout name is used as a key into the
 * styles, where its entry places the card and sets the padding around it. Safe area insets are
 * added on top of that, partly as margins of the scroll view and partly as padding of its content.
 */
import type { PropsWithChildren } from 'react';
import { type ImageSourcePropType, ScrollView, View } from 'react-native';
import { type Edge, useSafeAreaInsets } from 'react-native-safe-area-context';
import { Box, createStyles, useIsLargeTextLayout } from '@packages/design-system';
import { OnboardingBackgroundVideo } from './onboarding-background';

/** "wide" centres the card in the window, "compact" puts it at the bottom. */
export type OnboardingLayoutName = 'wide' | 'compact';

type OnboardingLayoutProps = PropsWithChildren<{
  layout: OnboardingLayoutName;
  videoSource: number;
  /**
   * When left out, the background shows its own default poster, so a clip that begins differently
   * needs one here.
   */
  posterSource?: ImageSourcePropType;
  /** The edges at which the scroll view stops short of the system insets. The sides always do, for landscape. */
  safeAreaEdges?: readonly Edge[];
}>;

/** The frame of every onboarding step: a card over a background video. */
export function OnboardingLayout({
  layout,
  videoSource,
  posterSource,
  safeAreaEdges = ['top'],
  children,
}: OnboardingLayoutProps) {
  const styles = useStyles();
  // The bottom inset is added to the layout's padding: an inset of 34 and a padding of 24 end the
  // content with 58. That sum comes last in the style array, as it has to override the layout's
  // own paddingBottom.
  const { top, bottom, left, right } = useSafeAreaInsets();
  // Large text gets narrower side padding, which leaves more of the card's width for words.
  const isTextLarge = useIsLargeTextLayout();
  return (
    <Box flex="1" backgroundColor="primary">
      <OnboardingBackgroundVideo source={videoSource} posterSource={posterSource} />
      <View pointerEvents="none" style={styles.scrim} />
      <ScrollView
        bounces={false}
        showsVerticalScrollIndicator={false}
        style={{
          marginTop: safeAreaEdges.includes('top') ? top : 0,
          marginBottom: safeAreaEdges.includes('bottom') ? bottom : 0,
          marginLeft: left,
          marginRight: right,
        }}
        contentContainerStyle={[
          styles.content,
          styles[layout],
          { paddingBottom: bottom + styles[layout].paddingBottom },
        ]}
      >
        <Box
          elevation="1"
          borderWidth="thin"
          borderRadius="xl"
          spacingVertical="8"
          spacingHorizontal={isTextLarge ? '4' : '8'}
          width="100%"
          maxWidth={420}
          overflow="hidden"
        >
          {children}
        </Box>
      </ScrollView>
    </Box>
  );
}

/**
 * flexGrow lets short content fill the scroll view, which gives justifyContent the room to place
 * the card; taller content grows past it and scrolls. Both layouts need a numeric paddingBottom,
 * because the component adds the inset to it.
 */
const useStyles = createStyles((theme) => ({
  scrim: {
    position: 'absolute',
    inset: 0,
    backgroundColor: theme.colors.foreground['always/black'],
    opacity: 0.18,
  },
  content: { flexGrow: 1, alignItems: 'center' },
  compact: {
    justifyContent: 'flex-end',
    paddingHorizontal: theme.spacing['5'],
    paddingTop: theme.spacing['6'],
    paddingBottom: theme.spacing['6'],
  },
  wide: {
    justifyContent: 'center',
    paddingHorizontal: theme.spacing['8'],
    paddingTop: theme.spacing['10'],
    paddingBottom: theme.spacing['10'],
  },
}));
