import { useColorScheme } from '@/core/appearance';
import { Box, Image, SvgDocument } from '@packages/design-system';
import { hemisphereStyles } from './hemisphere';
import { getMoonPhaseSvg, type MoonArt } from './moon-art';

type MoonArtworkProps = {
  art: MoonArt;
  /** In points. */
  size: number;
  southernHemisphere?: boolean;
};

/** Hidden from screen readers: callers render the phase name next to it. */
export function MoonArtwork({ art, size, southernHemisphere = false }: MoonArtworkProps) {
  if (art.kind === 'icon')
    return <MoonPhaseIcon name={art.name} size={size} southernHemisphere={southernHemisphere} />;
  return (
    <Box aria-hidden width={size} height={size} style={southernHemisphere && hemisphereStyles.southern}>
      <Image src={art.source()} accessible={false} contentFit="contain" width={size} height={size} />
    </Box>
  );
}

type MoonPhaseIconProps = Omit<MoonArtworkProps, 'art' | 'size'> & { name?: string | null; size?: number };

/** An unknown name renders an empty box of the same size. */
export function MoonPhaseIcon({ name, size = 80, southernHemisphere = false }: MoonPhaseIconProps) {
  const scheme = useColorScheme();
  const document = name && getMoonPhaseSvg(name, scheme);
  return (
    <Box aria-hidden width={size} height={size} style={southernHemisphere && hemisphereStyles.southern}>
      {document && <SvgDocument document={document} designSize={32} size={size} />}
    </Box>
  );
}
