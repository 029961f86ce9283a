import type { PropsWithChildren } from 'react';
import { View } from 'react-native';
import { useTranslation } from '@/i18n';
import { StyleSheet, Text, useBottomSafeArea } from '@design-system';
import { Popover } from './popover';

/** The tips stand on the toolbar, in points from the side of the screen that they keep to. */
const ANDROID_TOOLBAR_HEIGHT = 64;

const tips = {
  userSettings: {
    place: { left: 12, width: 260, arrowOffset: 21 },
    text: 'onboarding.settingsPopover',
    variant: 'label2',
    testID: 'user-settings-popover',
  },
  savedPlaces: {
    place: { right: 12, width: 247, arrowOffset: 194 },
    text: 'onboarding.savedPlacesPopover',
    variant: 'label2',
    testID: 'saved-places-popover',
  },
  displayPreference: {
    place: { left: 12, width: 249, arrowOffset: 21 },
    text: 'preferences.display.tooltip',
    variant: 'body1',
    testID: 'display-preference-popover',
  },
} as const;

type TipHostProps = PropsWithChildren<{
  tip: keyof typeof tips;
  /** Also while the tip is on its way out. */
  mounted: boolean;
  visible: boolean;
  dismiss: () => void;
  handleEntered?: () => void;
  handleExited: () => void;
}>;

/** Lays a tip over its children. The first touch or key takes it away, and does what it would have done without a tip. */
export function TipHost({
  tip,
  mounted,
  visible,
  dismiss,
  handleEntered,
  handleExited,
  children,
}: TipHostProps) {
  const { t } = useTranslation();
  const bottom = useBottomSafeArea({ androidExtra: ANDROID_TOOLBAR_HEIGHT });
  const { place, text, variant, testID } = tips[tip];

  function handleInteractionStart() {
    dismiss();
    return false;
  }

  return (
    <View
      testID={`${testID}-host`}
      style={styles.host}
      onStartShouldSetResponderCapture={handleInteractionStart}
      onKeyDownCapture={dismiss}
    >
      {children}
      {mounted && (
        <Popover
          {...place}
          bottom={bottom}
          visible={visible}
          onEntered={handleEntered}
          onExited={handleExited}
          testID={testID}
        >
          <Text variant={variant} color="on-color">
            {t(text)}
          </Text>
        </Popover>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ host: { flex: 1 } });
