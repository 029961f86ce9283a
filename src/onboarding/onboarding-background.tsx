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

/** Null until the clip lies on the device, and when it cannot be brought there. */
function useClipAddress(clip: number): string | null {
  const [address, setAddress] = useState<string | null>(null);
  useEffect(() => {
    let isWanted = true;
    getBundledFileAddress(clip)
      .then((found) => isWanted && setAddress(found))
      .catch((error: unknown) =>
        logHandledError(error, { feature: 'onboarding', stage: 'background-video-asset-load' }),
      );
    return () => {
      isWanted = false;
      setAddress(null);
    };
  }, [clip]);
  return address;
}

function Clip({ clip }: { clip: number }) {
  const address = useClipAddress(clip);
  const isActive = useAppIsActive();
  return (
    address && (
      <View pointerEvents="none" aria-hidden style={styles.fill}>
        <BackgroundVideoView
          source={address}
          shouldPlay={isActive}
          isMuted
          contentFit="cover"
          style={wholeParent}
        />
      </View>
    )
  );
}

export type OnboardingBackgroundProps = {
  clip: number;
  /** The first moment of the clip: it shows until that plays, and in its place where motion is unwelcome. */
  poster: ImageSourcePropType;
};

export function OnboardingBackgroundVideo({ clip, poster }: OnboardingBackgroundProps) {
  const isMotionReduced = useReduceMotion();
  return (
    <>
      <OnboardingBackgroundImage source={poster} />
      {!isMotionReduced && <Clip clip={clip} />}
    </>
  );
}

/** A view of the platform takes plain styles only. */
const wholeParent = { width: '100%', height: '100%' } as const;

const styles = StyleSheet.create({ fill: { ...StyleSheet.absoluteFillObject, overflow: 'hidden' } });
