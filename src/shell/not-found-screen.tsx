import { Link, Stack } from 'expo-router';
import { useTranslation } from '@/i18n';
import { Box, Text } from '@packages/design-system';

export function NotFoundScreen() {
  const { t } = useTranslation();
  return (
    <Box backgroundColor="primary" flex="1" alignItems="center" justifyContent="center" spacing="6">
      <Stack.Screen options={{ title: t('notFound.screenTitle') }} />
      <Text variant="title3/emphasized" textAlign="center">
        {t('notFound.message')}
      </Text>
      <Link href="/" dismissTo style={linkStyle}>
        <Text variant="label3" color="accent">
          {t('notFound.goHome')}
        </Text>
      </Link>
    </Box>
  );
}

const linkStyle = { marginTop: 16, paddingVertical: 16, paddingHorizontal: 8, textAlign: 'center' } as const;
