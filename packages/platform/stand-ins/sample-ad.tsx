import { Pressable, StyleSheet, Text } from 'react-native';

type SampleAdProps = { width: number; height: number; isDark: boolean; onPress: () => void };

const palettes = {
  light: { backgroundColor: '#e4e6f7', borderColor: '#d0d3ee', title: '#2b2d52', detail: '#53567f' },
  dark: { backgroundColor: '#1c1f38', borderColor: '#2c3054', title: '#e6e7fb', detail: '#a9add6' },
};

/** The creative that a browser shows in place of a real one. */
export function SampleAd({ width, height, isDark, onPress }: SampleAdProps) {
  const { title, detail, ...box } = palettes[isDark ? 'dark' : 'light'];
  return (
    <Pressable role="link" onPress={onPress} style={[styles.ad, box]}>
      <Text style={[styles.title, { color: title }]}>Sample ad</Text>
      <Text style={[styles.detail, { color: detail }]}>{`${width} × ${height}`}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  ad: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 2, borderWidth: 1, borderRadius: 8 },
  title: { fontSize: 16, fontWeight: '600' },
  detail: { fontSize: 12 },
});
