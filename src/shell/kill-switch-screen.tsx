import type { PropsWithChildren } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { config } from '@/core/config';
import { useOutageState } from '@/core/outage';
import { logHandledError } from '@/core/telemetry';
import { useTranslation } from '@/i18n';
import {
  Box,
  Button,
  isAxCategory,
  Text,
  useFontScale,
  useSideSafeArea,
  VStack,
} from '@packages/design-system';
import { openUrl } from '@packages/platform/system';

async function openStore() {
  try {
    await openUrl(config.androidPlayStoreUrl);
  } catch (error) {
    logHandledError(error, { feature: 'kill-switch', stage: 'open-store' });
  }
}

/** Shown once the service rejects this build. It cannot be dismissed. */
export function KillSwitchScreen() {
  const { t } = useTranslation();
  const { contentSizeCategory } = useFontScale();
  const sidePadding = useSideSafeArea();
  // Accessibility text sizes need the full width.
  const maxWidth = isAxCategory(contentSizeCategory) ? undefined : 288;

  return (
    <Box backgroundColor="primary" flex="1" accessibilityViewIsModal style={StyleSheet.absoluteFill}>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={[styles.content, sidePadding]}>
        <VStack gap="8" alignItems="center" spacingHorizontal="6" width="100%">
          <VStack gap="1.5" alignItems="center" maxWidth={maxWidth} testID="killswitch-message">
            <Text variant="title2/emphasized" textAlign="center" accessibilityRole="header" aria-level={1}>
              {t('outage.killSwitch.title')}
            </Text>
            <Text textAlign="center">{t('outage.killSwitch.body')}</Text>
          </VStack>
          <Button
            variant="brand"
            size="lg"
            onPress={() => void openStore()}
            accessibilityLabel={t('outage.killSwitch.updateNow')}
            accessibilityHint={t('outage.killSwitch.updateNowHint')}
          >
            {t('outage.killSwitch.updateNow')}
          </Button>
        </VStack>
      </ScrollView>
    </Box>
  );
}

/** Covers its children, which stay mounted, once the kill switch is on. */
export function KillSwitchOverlay({ children }: PropsWithChildren) {
  const isOn = useOutageState() === 'kill-switch';
  return (
    <>
      {/* Hidden, not merely covered: nothing else keeps Android's keyboard focus out of a view. */}
      <View collapsable={false} style={isOn ? styles.hidden : styles.screens}>
        {children}
      </View>
      {isOn && <KillSwitchScreen />}
    </>
  );
}

const styles = StyleSheet.create({
  screens: { flex: 1 },
  hidden: { flex: 1, display: 'none' },
  content: { flexGrow: 1, justifyContent: 'center' },
});
