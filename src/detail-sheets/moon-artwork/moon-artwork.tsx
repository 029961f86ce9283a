import { StyleSheet } from 'react-native';
import { useColorScheme } from '@/core/appearance';
import { Box, Image, SvgDocument } from '@design-system';
import { type MoonArt, moonIcon } from './moon-art';
import { MOON_PHOTOS } from './moon-photos';

type MoonArtworkProps = {
  art: MoonArt;
  /** In points. */
  size: number;
  /** Seen from there, the moon stands on its head. */
  southernHemisphere?: boolean;
};

/** The moon as it looks today. Its phase stands beside it in words, so screen readers pass over it. */
export function MoonArtwork({ art, size, southernHemisphere = false }: MoonArtworkProps) {
  if (art.kind === 'icon')
    return <MoonPhaseIcon name={art.name} size={size} southernHemisphere={southernHemisphere} />;
  return (
    <Box aria-hidden width={size} height={size} style={southernHemisphere && styles.upsideDown}>
      <Image
        src={MOON_PHOTOS[art.age]!()}
        accessible={false}
        contentFit="contain"
        width={size}
        height={size}
      />
    </Box>
  );
}

type MoonPhaseIconProps = Omit<MoonArtworkProps, 'art' | 'size'> & { name?: string | null; size?: number };

/** The icon of a phase. An unknown one leaves its place empty. */
export function MoonPhaseIcon({ name, size = 80, southernHemisphere = false }: MoonPhaseIconProps) {
  const scheme = useColorScheme();
  const document = name && moonIcon(name, scheme);
  return (
    <Box aria-hidden width={size} height={size} style={southernHemisphere && styles.upsideDown}>
      {document && <SvgDocument document={document} designSize={32} size={size} />}
    </Box>
  );
}

/** The equator, and a place that isn't known, count as northern. */
export const isSouthernHemisphere = (latitude: number | null | undefined): boolean => (latitude ?? 0) < 0;

const styles = StyleSheet.create({ upsideDown: { transform: [{ rotate: '180deg' }] } });
