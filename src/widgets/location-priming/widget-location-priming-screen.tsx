/*
 * Draws the priming sheet and hands its close control and two buttons to the handlers of
 * `usePrimingSheet`, which does the counting, logging and navigation. The sentence under the body
 * starts with a general wording and changes once the bridge has returned a label. The screen must
 * be rendered within the priming provider, because the hook throws without it.
 */
import { useEffect, useState } from 'react';
import { RichText, useTranslation } from '@/i18n';
import { Button, Sheet, Text, VStack } from '@packages/design-system';
import { getBackgroundPermissionOptionLabel } from '../widget-bridge';
import { usePrimingSheet } from './use-priming-sheet';
import { WidgetTravelIllustration } from './widget-travel-illustration';

/** Explains why a current-location widget needs background location access, and leads to the grant. */
export function WidgetLocationPrimingScreen() {
  const { t } = useTranslation();
  // Must stay above the early return: with the flag off, the effect in this hook is what closes
  // the screen.
  const { isEnabled, handleClose, handleContinue, handleNotNow } = usePrimingSheet();
  // Covers the time until the navigation back is done. Where there is no screen to go back to,
  // this one stays mounted and blank.
  if (!isEnabled) return null;

  return (
    <Sheet fitted>
      <Sheet.Header
        backgroundColor="elevation-1"
        right={{ kind: 'close', accessibilityLabel: t('widgetLocation.priming.close'), onPress: handleClose }}
      />
      <Sheet.Content>
        <VStack gap="6" spacingHorizontal="4">
          <VStack alignItems="center" gap="4" spacingHorizontal="2">
            <WidgetTravelIllustration />
            <VStack gap="2" width="100%">
              <Text variant="title2/emphasized" accessibilityRole="header" aria-level={1} textAlign="center">
                {t('widgetLocation.priming.title')}
              </Text>
              <Text variant="body1" textAlign="center">
                {t('widgetLocation.priming.body')}
              </Text>
              <Instructions />
            </VStack>
          </VStack>
          <VStack gap="2">
            <Button
              variant="brand"
              size="md"
              testID="widget-location-continue"
              accessibilityLabel={t('widgetLocation.priming.continue')}
              accessibilityHint={t('widgetLocation.priming.continueHint')}
              onPress={handleContinue}
            >
              {t('widgetLocation.priming.continue')}
            </Button>
            <Button
              variant="secondary"
              size="md"
              testID="widget-location-not-now"
              accessibilityLabel={t('widgetLocation.priming.notNow')}
              accessibilityHint={t('widgetLocation.priming.notNowHint')}
              onPress={handleNotNow}
            >
              {t('widgetLocation.priming.notNow')}
            </Button>
          </VStack>
        </VStack>
      </Sheet.Content>
    </Sheet>
  );
}

/** Names the choice that grants background access as this device words it, where the bridge knows it. */
function Instructions() {
  const { t } = useTranslation();
  // Null while the label is being read and also after a failed read, so both cases show the
  // general instructions.
  const [control, setControl] = useState<string | null>(null);
  useEffect(() => {
    // The empty handler keeps a failed read from surfacing as an unhandled rejection. The label
    // only refines the text, so nothing is reported.
    getBackgroundPermissionOptionLabel().then(setControl, () => {});
  }, []);

  return (
    <Text variant="body1" textAlign="center">
      {control ? (
        <RichText
          textKey="widgetLocation.priming.instructionsNamedControl"
          values={{ control }}
          marked={<Text variant="body1/emphasized" />}
        />
      ) : (
        t('widgetLocation.priming.instructions')
      )}
    </Text>
  );
}
