import type { ApolloClient } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import Animated, { Easing, FadeInDown, FadeOutDown } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import {
  ANIMATION_DURATION,
  Box,
  Button,
  HStack,
  Icon,
  StyleSheet,
  Text,
  useSideSafeArea,
  useFontScale,
  useThemeRuntime,
} from '@design-system';

const variants = {
  'no-internet': { icon: 'NoWifi', label: 'outage.noInternet', look: 'info' },
  'service-error': { icon: 'Warning', label: 'outage.serviceError', look: 'warning' },
} as const;
type Variant = keyof typeof variants;

/** Above the toolbar of the forecast. */
const BOTTOM_CLEARANCE = 64;
/** With less room than this for icon and label, at normal text size, the button moves to a line of its own. */
const MESSAGE_WIDTH = 130;

// Cubic out and in, in the one form that a browser's side of the library knows as well.
const entering = FadeInDown.duration(ANIMATION_DURATION.normal).easing(Easing.bezier(0.215, 0.61, 0.355, 1));
const exiting = FadeOutDown.duration(ANIMATION_DURATION.normal).easing(
  Easing.bezier(0.55, 0.055, 0.675, 0.19),
);

/**
 * The cards only read the cache, and the client's own refetch passes such queries over, so each is asked by itself.
 * How the requests fare decides what the toast shows next.
 */
function refetchActiveQueries(client: ApolloClient) {
  for (const query of client.getObservableQueries()) query.refetch().catch(() => {});
}

export function OutageToast({ variant }: { variant: Variant }) {
  const { t } = useTranslation();
  const { theme } = useThemeRuntime();
  const { bottom } = useSafeAreaInsets();
  const sidePadding = useSideSafeArea();
  const { fontScale } = useFontScale();
  const client = useApolloClient();
  const { icon, label, look } = variants[variant];
  const { borderRadius, paddingHorizontal, paddingVertical } =
    theme.components['toast/size/default/root/rest'];

  return (
    <Animated.View
      entering={entering}
      exiting={exiting}
      aria-live="polite"
      pointerEvents="box-none"
      style={[styles.place, { bottom: bottom + BOTTOM_CLEARANCE }, sidePadding]}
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
              accessible={false}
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
  place: { position: 'absolute', left: 8, right: 8 },
  message: { flexGrow: 1, flexShrink: 1, minWidth: 0 },
  label: { flex: 1, minWidth: 0 },
  pill: { minHeight: 85, justifyContent: 'center' },
});
