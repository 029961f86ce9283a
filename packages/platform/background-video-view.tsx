import { useEffect, useRef } from 'react';
import { View, type ViewProps } from 'react-native';

export type BackgroundVideoViewProps = Omit<ViewProps, 'children'> & {
  /** The address of a local file. */
  source: string;
  shouldPlay: boolean;
  isMuted: boolean;
  contentFit: 'cover' | 'contain';
};

/** A clip without controls that plays over and over. */
export function BackgroundVideoView({
  source,
  shouldPlay,
  isMuted,
  contentFit,
  ...viewProps
}: BackgroundVideoViewProps) {
  const video = useRef<HTMLVideoElement>(null);
  useEffect(() => {
    // A browser may refuse to play, and a pause may come before it has begun: then the clip stands still.
    if (shouldPlay) video.current?.play().catch(() => {});
    else video.current?.pause();
  }, [shouldPlay, source]);
  return (
    <View {...viewProps}>
      <video
        ref={video}
        src={source}
        muted={isMuted}
        loop
        playsInline
        style={{ width: '100%', height: '100%', objectFit: contentFit }}
      />
    </View>
  );
}
