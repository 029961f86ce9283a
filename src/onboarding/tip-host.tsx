import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Text, useBottomSafeArea } from '@packages/design-system';
import { TipPopover } from './tip-popover';

/** The tips sit directly above the toolbar. */
const ANDROID_TOOLBAR_HEIGHT = 64;

/** Each arrow is centred on the toolbar button at its end of the screen. */
const tips = {
  userSettings: {
    position: { left: 12, width: 260, arrowOffset: 21 },
    text: 'onboarding.settingsPopover',
    variant: 'label2',
    testID: 'user-settings-popover',
  },
  savedPlaces: {
    position: { right: 12, width: 247, arrowOffset: 194 },
    text: 'onboarding.savedPlacesPopover',
    variant: 'label2',
    testID: 'saved-places-popover',
  },
  displayPreference: {
    position: { left: 12, width: 249, arrowOffset: 21 },
    text: 'preferences.display.tooltip',
    variant: 'body1',
    testID: 'display-preference-popover',
  },
} as const;

type TipHostProps = PropsWithChildren<{
  tip: keyof typeof tips;
  /** Stays true during the exit animation. */
  mounted: boolean;
  visible: boolean;
  /** Returns false, so that the host never becomes the responder and the touch reaches its target. */
  handleInteractionStart: () => boolean;
  handleEntered?: () => void;
  handleExited: () => void;
}>;

/** Renders a tip over its children, and reports every touch or key press in the capture phase to dismiss it. */
export function TipHost({
  tip,
  mounted,
  visible,
  handleInteractionStart,
  handleEntered,
  handleExited,
  children,
}: TipHostProps) {
  const { t } = useTranslation();
  const bottom = useBottomSafeArea({ androidExtra: ANDROID_TOOLBAR_HEIGHT });
  const { position, text, variant, testID } = tips[tip];

  return (
    <View
      testID={`${testID}-host`}
      style={styles.host}
      onStartShouldSetResponderCapture={handleInteractionStart}
      onKeyDownCapture={handleInteractionStart}
    >
      {children}
      {mounted && (
        <TipPopover
          {...position}
          bottom={bottom}
          visible={visible}
          onEntered={handleEntered}
          onExited={handleExited}
          testID={testID}
        >
          <Text variant={variant} color="on-color">
            {t(text)}
          </Text>
        </TipPopover>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ host: { flex: 1 } });
