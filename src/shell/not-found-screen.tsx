import { Link, Stack } from 'expo-router';
import { Text, View } from 'react-native';
import { StyleSheet } from 'react-native-unistyles';
import { useTranslation } from '@/i18n';

export function NotFoundScreen() {
  const { t } = useTranslation();
  return (
    <>
      <Stack.Screen options={{ title: t('notFound.screenTitle') }} />
      <View style={styles.screen}>
        <Text style={styles.message}>{t('notFound.message')}</Text>
        <Link href="/" style={linkStyle}>
          <Text style={styles.link}>{t('notFound.goHome')}</Text>
        </Link>
      </View>
    </>
  );
}

/** The link isn't a themed component: it takes plain values only. */
const linkStyle = { marginTop: 16, paddingVertical: 16 };

const styles = StyleSheet.create((theme) => ({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: theme.colors.background.primary,
  },
  message: { fontSize: 20, fontWeight: 'bold', color: theme.colors.foreground.primary },
  link: { fontSize: 14, color: theme.colors.foreground.accent },
}));
