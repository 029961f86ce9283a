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
    // Take no audio focus, so that other applications' music keeps playing.
    created.audioMixingMode = 'mixWithOthers';
    created.muted = isMuted;
    // On by default: the looping clip would keep the screen from ever turning off.
    created.keepScreenOnWhilePlaying = false;
  });
  useEffect(() => {
    if (shouldPlay) player.play();
    else player.pause();
  }, [player, shouldPlay]);
  // A TextureView can be layered and clipped; the default SurfaceView cannot.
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
