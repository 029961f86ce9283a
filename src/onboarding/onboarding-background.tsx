import { useEffect, useState } from 'react';
import { type ImageSourcePropType, View } from 'react-native';
import { useAppIsActive } from '@/analytics';
import { logHandledError } from '@/core/telemetry';
import { BackgroundVideoView, Image, StyleSheet } from '@design-system';
import { useReduceMotion } from '@platform/accessibility';
import { getBundledFileAddress } from '@platform/bundled-file';

/** A picture that fills the screen. */
const OnboardingBackgroundImage = ({ source }: { source: ImageSourcePropType }) => (
  <View pointerEvents="none" aria-hidden style={styles.fill}>
    <Image src={source} width="100%" height="100%" contentFit="cover" accessible={false} />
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
  const address = useClipAddress(source);
  const isAppActive = useAppIsActive();
  if (!address) return null;
  return (
    <View pointerEvents="none" aria-hidden style={styles.fill}>
      <BackgroundVideoView
        source={address}
        shouldPlay={isAppActive}
        isMuted
        contentFit="cover"
        style={wholeParent}
      />
    </View>
  );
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
