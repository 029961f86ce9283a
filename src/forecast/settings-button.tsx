import { useFocusEffect, useRouter } from 'expo-router';
import { useCallback, useRef } from 'react';
import type { HostInstance } from 'react-native';
import { useTranslation } from '@/i18n';
import { IconButton } from '@packages/design-system';
import { focusView } from '@packages/platform/accessibility';
import { ToolbarPill } from './toolbar-pill';

/** A screen reader first announces the screen that regains focus, which would override an earlier move. */
const FOCUS_RETURN_MS = 500;

/** Opens the preferences, and takes screen reader focus back when the user returns. */
export function SettingsButton({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const router = useRouter();
  const button = useRef<HostInstance>(null);
  const hasOpenedPreferences = useRef(false);

  useFocusEffect(
    useCallback(() => {
      if (!hasOpenedPreferences.current) return;
      hasOpenedPreferences.current = false;
      const timer = setTimeout(() => focusView(button.current), FOCUS_RETURN_MS);
      return () => clearTimeout(timer);
    }, []),
  );

  function openPreferences() {
    onPress();
    hasOpenedPreferences.current = true;
    router.push('/preferences');
  }

  return (
    <ToolbarPill>
      <IconButton
        ref={button}
        name="SettingsAlt"
        variant="tertiary"
        size="lg"
        maxFontSizeMultiplier={1}
        onPress={openPreferences}
        accessibilityLabel={t('forecast.toolbarSettingsLabel')}
        accessibilityHint={t('forecast.toolbarSettingsHint')}
      />
    </ToolbarPill>
  );
}
