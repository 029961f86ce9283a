/*
 * Draws a simple centred page with a title, a separator and a hint that names a source path.
 * `Details` reads the name from the route and passes a translated title down through
 * `ScreenContent` to `EditScreenInfo`. The text components share one black style, to stay readable
 * on the fixed white background.
 */
import { Stack, useLocalSearchParams } from 'expo-router';
import type { PropsWithChildren } from 'react';
import { useTranslation } from '@/i18n';
import { Box, createStyles, Text, type TextProps, VStack, useBottomSafeArea } from '@packages/design-system';

/** The page is white in both themes, so the "on-color" role, which is white too, would be invisible. */
const BlackText = (props: TextProps) => <Text color="always/black" textAlign="center" {...props} />;

/**
 * `path` is shown as plain text between two translated lines; nothing opens or checks it.
 */
export function EditScreenInfo({ path }: { path: string }) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Box alignItems="center" style={styles.info}>
      <BlackText variant="body1">{t('editScreenInfo.getStarted')}</BlackText>
      <Box spacingHorizontal="1" style={styles.path}>
        <BlackText>{path}</BlackText>
      </Box>
      <BlackText variant="body1">{t('editScreenInfo.changeCode')}</BlackText>
    </Box>
  );
}

/**
 * Children come below the hint, inside the same centred column, and take its spacing.
 */
export const ScreenContent = ({
  title,
  path,
  children,
}: PropsWithChildren<{ title: string; path: string }>) => {
  const styles = useStyles();
  return (
    <VStack flex="1" alignItems="center" justifyContent="center" spacing="6">
      <BlackText variant="display1">{title}</BlackText>
      <Box style={styles.separator} />
      <EditScreenInfo path={path} />
      {children}
    </VStack>
  );
};

/** A starter screen for developers. No screen and no link leads here. */
export function Details() {
  const { t } = useTranslation();
  const paddingBottom = useBottomSafeArea({ androidExtra: 24 });
  // The parameter may be absent, a string or a list. Flattening makes all three a list, and the
  // first entry is taken: `['a', 'b']` gives `a`, and an absent name gives an empty string.
  const [name = ''] = [useLocalSearchParams<{ name?: string | string[] }>().name].flat();

  return (
    <Box backgroundColor="always/white" flex="1" spacing="6" style={{ paddingBottom }}>
      <Stack.Screen options={{ headerShown: true, title: t('details.screenTitle') }} />
      <ScreenContent title={t('details.userTitle', { name })} path="screens/details" />
    </Box>
  );
}

/**
 * Defined below the components that use it, which works because they call it while rendering,
 * after the module has been evaluated.
 */
const useStyles = createStyles((theme) => ({
  separator: {
    width: '80%',
    height: 1,
    marginVertical: theme.spacing[7],
    backgroundColor: theme.colors.line.accent,
  },
  info: { marginHorizontal: 50 },
  path: { marginVertical: 7, borderRadius: 3 },
}));
