import { useEffect, useRef } from 'react';
import { View, type ViewProps } from 'react-native';

export type BackgroundVideoViewProps = Omit<ViewProps, 'children'> & {
  /** The URI of a local file. */
  source: string;
  shouldPlay: boolean;
  isMuted: boolean;
  contentFit: 'cover' | 'contain';
};

/** A looping clip without controls. */
export function BackgroundVideoView({
  source,
  shouldPlay,
  isMuted,
  contentFit,
  ...viewProps
}: BackgroundVideoViewProps) {
  const video = useRef<HTMLVideoElement>(null);
  useEffect(() => {
    // play() rejects when autoplay is blocked or a pause interrupts it. The clip then stays still.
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
