import type { ApolloClient } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { useRef } from 'react';
import { type HostInstance, StyleSheet } from 'react-native';
import Animated, { Easing, FadeInDown, FadeOutDown } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import {
  ANIMATION_DURATION,
  Box,
  Button,
  HStack,
  Icon,
  Text,
  useFontScale,
  useSideSafeArea,
  useTheme,
} from '@packages/design-system';
import { useFocusHandover } from '@packages/platform/focus-handover';

const variants = {
  'no-internet': { icon: 'NoWifi', label: 'outage.noInternet', look: 'info' },
  'service-error': { icon: 'Warning', label: 'outage.serviceError', look: 'warning' },
} as const;
type Variant = keyof typeof variants;

/** Keeps the toast above the forecast's toolbar. */
const BOTTOM_CLEARANCE = 64;
/** The least width of icon and label at font scale 1. With less, the button wraps to its own line. */
const MESSAGE_WIDTH = 130;

// Cubic ease-out and ease-in, as Bézier curves: Reanimated's web layout animations reject composed easings.
const entering = FadeInDown.duration(ANIMATION_DURATION.normal).easing(Easing.bezier(0.215, 0.61, 0.355, 1));
const exiting = FadeOutDown.duration(ANIMATION_DURATION.normal).easing(
  Easing.bezier(0.55, 0.055, 0.675, 0.19),
);

/**
 * `client.refetchQueries` skips cache-only queries, which all cards use, so each query is refetched directly. The
 * outcome reaches the toast through the outage links.
 */
function refetchActiveQueries(client: ApolloClient) {
  for (const query of client.getObservableQueries()) query.refetch().catch(() => {});
}

export function OutageToast({ variant }: { variant: Variant }) {
  const { t } = useTranslation();
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const sidePadding = useSideSafeArea();
  const { fontScale } = useFontScale();
  const client = useApolloClient();
  // The exit animation moves the button to a copy of the toast, which takes the focus from it.
  const toast = useRef<HostInstance>(null);
  useFocusHandover(toast);
  const { icon, label, look } = variants[variant];
  const { borderRadius, paddingHorizontal, paddingVertical } =
    theme.components['toast/size/default/root/rest'];

  return (
    <Animated.View
      ref={toast}
      entering={entering}
      exiting={exiting}
      aria-live="polite"
      pointerEvents="box-none"
      style={[styles.container, { bottom: bottom + BOTTOM_CLEARANCE }, sidePadding]}
    >
      <Box elevation="4" style={[styles.pill, { borderRadius, paddingHorizontal, paddingVertical }]}>
        <HStack alignItems="center" justifyContent="flex-end" flexWrap="wrap" gap="2">
          <HStack
            alignItems="center"
            gap="2"
            style={[styles.message, { flexBasis: MESSAGE_WIDTH * fontScale }]}
          >
            <Icon
              name={icon}
              size="md"
              variant="fill"
              aria-hidden
              dangerouslySetColor={theme.components[`toast/variant/${look}/icon/rest`].color}
            />
            <Text
              variant="label2/emphasized"
              style={styles.label}
              dangerouslySetColor={theme.components[`toast/variant/${look}/rootText/rest`].color}
            >
              {t(label)}
            </Text>
          </HStack>
          <Button
            variant="secondary"
            size="sm"
            startIcon="Refresh"
            onPress={() => refetchActiveQueries(client)}
            accessibilityLabel={t('outage.tryAgain')}
            accessibilityHint={t('outage.tryAgainHint')}
          >
            {t('outage.tryAgain')}
          </Button>
        </HStack>
      </Box>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  container: { position: 'absolute', left: 8, right: 8 },
  message: { flexGrow: 1, flexShrink: 1, minWidth: 0 },
  label: { flex: 1, minWidth: 0 },
  pill: { minHeight: 85, justifyContent: 'center' },
});
