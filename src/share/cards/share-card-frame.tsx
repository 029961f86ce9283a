import { Image } from 'expo-image';
import { createContext, type PropsWithChildren, type ReactNode, use } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle, useDerivedValue } from 'react-native-reanimated';
import { SkeletonBone, SkeletonGroup, themes } from '@packages/design-system';
import { ShareCardDipContext } from './card-dip';
import { SHARE_CARD_SCRIM, type ShareCardBackground, type ShareCardPalette } from './card-palette';

export const SHARE_CARD_SIZE = 245;
export const SHARE_CARD_PEEK_SCALE = 0.8;
const SHARE_CARD_RADIUS = 24;
/** As it appears, after the peeking card has been scaled down. */
const PEEK_CARD_RADIUS = 12;
const DIP_SCALE = 0.9;
const DIP_SHADE = 0.3;

/** How far a card is from the centre of the carousel: 0 centred, 1 a whole step or more away. */
export const ShareCardPeekContext = createContext<SharedValue<number> | null>(null);

/** Called with the photo's id whenever a card has put it on screen. */
export const ShareCardPhotoDisplayContext = createContext<((photoId: string) => void) | null>(null);

export function useShareCardRadius() {
  const peek = use(ShareCardPeekContext);
  return useAnimatedStyle(() => {
    const peekRadius = PEEK_CARD_RADIUS / SHARE_CARD_PEEK_SCALE;
    return { borderRadius: SHARE_CARD_RADIUS + (peekRadius - SHARE_CARD_RADIUS) * (peek?.get() ?? 0) };
  });
}

/** Follows the centre value or the side value of the dip, depending on where this card stands. */
function useOwnMotion(centre: SharedValue<number> | undefined, side: typeof centre, fallback: number) {
  const peek = use(ShareCardPeekContext);
  return useDerivedValue(() => ((peek?.get() ?? 0) > 0.5 ? side : centre)?.get() ?? fallback);
}

type ShareCardFrameProps = PropsWithChildren<{ background: ShareCardBackground; palette: ShareCardPalette }>;

export function ShareCardFrame({ background, palette, children }: ShareCardFrameProps) {
  const onPhotoDisplay = use(ShareCardPhotoDisplayContext);
  const motion = use(ShareCardDipContext);
  const depth = useOwnMotion(motion?.dip, motion?.sideDip, 0);
  const radius = useShareCardRadius();
  // Not clamped: while the spring overshoots, the card grows and glows.
  const scale = useAnimatedStyle(() => ({ transform: [{ scale: 1 - (1 - DIP_SCALE) * depth.get() }] }));
  const shade = useAnimatedStyle(() => ({ opacity: Math.max(0, depth.get()) * DIP_SHADE }));
  const glow = useAnimatedStyle(() => ({ opacity: Math.max(0, -depth.get()) * DIP_SHADE }));

  return (
    <Animated.View style={[styles.square, styles.shadow, radius, scale]}>
      <Animated.View
        style={[styles.square, styles.clip, { backgroundColor: palette.fill ?? undefined }, radius]}
      >
        {background.kind === 'photo' && (
          <>
            <Image
              source={background.sources}
              contentFit="cover"
              accessible={false}
              accessibilityLabel=""
              onDisplay={() => onPhotoDisplay?.(background.photoId)}
              style={StyleSheet.absoluteFill}
            />
            <View style={[styles.layer, styles.scrim]} />
          </>
        )}
        <View style={styles.content}>{children}</View>
        <Animated.View style={[styles.layer, styles.shade, shade]} />
        <Animated.View style={[styles.layer, styles.glow, glow]} />
      </Animated.View>
    </Animated.View>
  );
}

export function ShareCardPlaceholder() {
  const radius = useShareCardRadius();
  return (
    <Animated.View testID="share-card-placeholder" style={[styles.square, styles.clip, radius]}>
      <SkeletonGroup>
        <SkeletonBone width={SHARE_CARD_SIZE} height={SHARE_CARD_SIZE} borderRadius={0} />
      </SkeletonGroup>
    </Animated.View>
  );
}

type ShareCardFace = { id: number; node: ReactNode };

/** Keeps every face of a card mounted, so that the dip can swap them without a render. */
export function ShareCardFaces({ faces }: { faces: ShareCardFace[] }) {
  return (
    <View style={styles.square}>
      {faces.map((face) => (
        <Face key={face.id} {...face} />
      ))}
    </View>
  );
}

function Face({ id, node }: ShareCardFace) {
  const motion = use(ShareCardDipContext);
  const shown = useOwnMotion(motion?.shown, motion?.sideShown, id);
  const visibility = useAnimatedStyle(() => ({ opacity: shown.get() === id ? 1 : 0 }));
  return (
    <Animated.View testID={`share-card-face-${id}`} style={[styles.face, visibility]}>
      {node}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  square: { width: SHARE_CARD_SIZE, height: SHARE_CARD_SIZE, borderCurve: 'continuous' },
  // Both themes have the same shadows.
  shadow: { boxShadow: themes.light.boxShadow.drop['elevation-4'] },
  clip: { overflow: 'hidden' },
  content: { flex: 1, justifyContent: 'space-between', padding: 16 },
  layer: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, pointerEvents: 'none' },
  scrim: { backgroundColor: SHARE_CARD_SCRIM },
  shade: { backgroundColor: '#000000' },
  glow: { backgroundColor: '#FFFFFF' },
  face: { position: 'absolute', top: 0, left: 0 },
});
