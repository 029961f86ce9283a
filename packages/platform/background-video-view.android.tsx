import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect } from 'react';
import type { BackgroundVideoViewProps } from './background-video-view';

export function BackgroundVideoView({
  source,
  shouldPlay,
  isMuted,
  contentFit,
  ...viewProps
}: BackgroundVideoViewProps) {
  const player = useVideoPlayer(source, (created) => {
    created.loop = true;
    // Silent even to other applications: their music plays on.
    created.audioMixingMode = 'mixWithOthers';
    created.muted = isMuted;
  });
  useEffect(() => {
    if (shouldPlay) player.play();
    else player.pause();
  }, [player, shouldPlay]);
  // A texture can lie behind other views and be clipped; the default surface can't.
  return (
    <VideoView
      {...viewProps}
      player={player}
      contentFit={contentFit}
      nativeControls={false}
      surfaceType="textureView"
    />
  );
}
