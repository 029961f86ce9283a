import { Stack, useLocalSearchParams } from 'expo-router';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { Box, StyleSheet, Text, type TextProps, VStack } from '@design-system';

/** The page is white in both appearances. */
const BlackText = (props: TextProps) => <Text color="always/black" textAlign="center" {...props} />;

/** A first page for developers to try things out on. No screen and no link leads here. */
export function DetailsScreen() {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const [name = ''] = [useLocalSearchParams<{ name?: string | string[] }>().name].flat();

  return (
    <Box backgroundColor="always/white" flex="1" spacing="6">
      <Stack.Screen options={{ headerShown: true, title: t('details.screenTitle') }} />
      <VStack flex="1" alignItems="center" justifyContent="center" style={{ paddingBottom: bottom }}>
        <BlackText variant="display1">{t('details.userTitle', { name })}</BlackText>
        <Box style={styles.line} />
        <BlackText>{t('editScreenInfo.getStarted')}</BlackText>
        <BlackText style={styles.path}>src/shell/details-screen.tsx</BlackText>
        <BlackText>{t('editScreenInfo.changeCode')}</BlackText>
      </VStack>
    </Box>
  );
}

const styles = StyleSheet.create((theme) => ({
  line: {
    width: '80%',
    height: 1,
    marginVertical: theme.spacing[7],
    backgroundColor: theme.colors.line.accent,
  },
  path: { marginVertical: 7 },
}));
