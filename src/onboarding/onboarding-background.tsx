import { useEffect, useState } from 'react';
import { type ImageSourcePropType, View } from 'react-native';
import { useAppIsActive } from '@/analytics';
import { logHandledError } from '@/core/telemetry';
import { BackgroundVideoView, Image, StyleSheet } from '@design-system';
import { useReduceMotion } from '@platform/accessibility';
import { getBundledFileAddress } from '@platform/bundled-file';

type BackgroundImageProps = { source?: ImageSourcePropType };

/** A picture that fills the screen. */
export const OnboardingBackgroundImage = ({
  source = require('../../assets/onboarding/welcome-background.jpg'),
}: BackgroundImageProps) => (
  <View pointerEvents="none" aria-hidden style={styles.fill}>
    <Image src={source} width="100%" height="100%" contentFit="cover" accessible={false} />
  </View>
);

type NativeBackgroundVideoProps = { videoUri: string; shouldPlay: boolean };

const NativeOnboardingBackgroundVideo = ({ videoUri, shouldPlay }: NativeBackgroundVideoProps) => (
  <View pointerEvents="none" aria-hidden style={styles.fill}>
    <BackgroundVideoView
      source={videoUri}
      shouldPlay={shouldPlay}
      isMuted
      contentFit="cover"
      style={wholeParent}
    />
  </View>
);

/** Null until the clip lies on the device, and when it cannot be brought there. */
function useClipAddress(source: number): string | null {
  const [address, setAddress] = useState<string | null>(null);
  useEffect(() => {
    let isWanted = true;
    getBundledFileAddress(source)
      .then((found) => isWanted && setAddress(found))
      .catch((error: unknown) =>
        logHandledError(error, { feature: 'onboarding', stage: 'background-video-asset-load' }),
      );
    return () => {
      isWanted = false;
      setAddress(null);
    };
  }, [source]);
  return address;
}

function Clip({ source }: { source: number }) {
  const videoUri = useClipAddress(source);
  const shouldPlay = useAppIsActive();
  return videoUri && <NativeOnboardingBackgroundVideo videoUri={videoUri} shouldPlay={shouldPlay} />;
}

type OnboardingBackgroundVideoProps = {
  /** The clip, as a file of the bundle. */
  source: number;
  /** The first moment of the clip: it shows until that plays, and in its place where motion is unwelcome. */
  posterSource: ImageSourcePropType;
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

/** A view of the platform takes plain styles only. */
const wholeParent = { width: '100%', height: '100%' } as const;

const styles = StyleSheet.create({ fill: { ...StyleSheet.absoluteFillObject, overflow: 'hidden' } });
