import { Link } from 'expo-router';
import { Text, View } from 'react-native';
import { StyleSheet } from 'react-native-unistyles';

/** Stands where a screen is still to be built, with a way back. */
export function PlaceholderScreen() {
  return (
    <View style={styles.screen}>
      <Text style={styles.text} accessibilityRole="header">
        This screen is still being built.
      </Text>
      <Link href="/" replace>
        <Text style={styles.link}>Back to the weather</Text>
      </Link>
    </View>
  );
}

const styles = StyleSheet.create((theme) => ({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    backgroundColor: theme.colors.background.primary,
  },
  text: { fontSize: 20, color: theme.colors.foreground.primary },
  link: { fontSize: 16, color: theme.colors.foreground.accent, padding: 12 },
}));
