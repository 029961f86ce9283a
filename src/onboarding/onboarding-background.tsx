/*
 * Fills its parent with a poster and, unless motion is reduced, lays a muted clip over it. The
 * clip's bundled asset is first resolved to a local URI, and until that succeeds nothing covers
 * the poster. Playback follows whether the app is active.
 */
import { useEffect, useState } from 'react';
import { type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { useAppIsActive } from '@/analytics';
import { logHandledError } from '@/core/telemetry';
import { BackgroundVideoView, Image } from '@packages/design-system';
import { useReduceMotion } from '@packages/platform/accessibility';
import { getBundledFileUri } from '@packages/platform/bundled-file';

/**
 * A function, so that the bundled poster is required only when no source is given.
 */
const defaultPoster = (): ImageSourcePropType =>
  require('../../assets/onboarding/beach-onboarding-poster.jpg');

const OnboardingBackgroundImage = ({ source }: { source?: ImageSourcePropType }) => (
  <View pointerEvents="none" aria-hidden style={styles.fill}>
    <Image src={source ?? defaultPoster()} width="100%" height="100%" contentFit="cover" accessible={false} />
  </View>
);

/** The clip's local URI. Null while the asset loads, and after a failed load. */
function useVideoUri(source: number): string | null {
  const [uri, setUri] = useState<string | null>(null);
  useEffect(() => {
    // Belongs to one run of the effect. If source changes from 1 to 2 while 1 is loading, the
    // cleanup clears this flag, and a late URI for 1 cannot replace the one for 2.
    let isCurrent = true;
    // A rejection is logged and leaves the URI null. It is logged even after the cleanup, as only
    // the success path looks at isCurrent.
    getBundledFileUri(source)
      .then((found) => isCurrent && setUri(found))
      .catch((error: unknown) =>
        logHandledError(error, { feature: 'onboarding', stage: 'background-video-asset-load' }),
      );
    // Resetting the URI takes the old clip off the screen while the next source loads.
    return () => {
      isCurrent = false;
      setUri(null);
    };
  }, [source]);
  return uri;
}

type NativeVideoProps = { videoUri: string; shouldPlay: boolean };

const NativeOnboardingBackgroundVideo = ({ videoUri, shouldPlay }: NativeVideoProps) => (
  <View pointerEvents="none" aria-hidden style={styles.fill}>
    <BackgroundVideoView
      source={videoUri}
      shouldPlay={shouldPlay}
      isMuted
      contentFit="cover"
      style={fullSize}
    />
  </View>
);

function Clip({ source }: { source: number }) {
  const videoUri = useVideoUri(source);
  const isAppActive = useAppIsActive();
  return videoUri ? <NativeOnboardingBackgroundVideo videoUri={videoUri} shouldPlay={isAppActive} /> : null;
}

type OnboardingBackgroundVideoProps = {
  /** A bundled asset, from `require`. */
  source: number;
  /** The clip's first frame. Shown until the clip plays, and instead of it when motion is reduced. */
  posterSource?: ImageSourcePropType;
};

export function OnboardingBackgroundVideo({ source, posterSource }: OnboardingBackgroundVideoProps) {
  const isMotionReduced = useReduceMotion();
  return (
    <>
      <OnboardingBackgroundImage source={posterSource} />
      {!isMotionReduced && <Clip source={source} />}
    </>
  );
}

const fullSize = { width: '100%', height: '100%' } as const;

const styles = StyleSheet.create({ fill: { position: 'absolute', inset: 0, overflow: 'hidden' } });
