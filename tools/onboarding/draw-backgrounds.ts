// Renders onboarding's backgrounds: two looping clips, each with its first frame as a poster. Needs ffmpeg.
//   node tools/onboarding/draw-backgrounds.ts

import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdir, rename } from 'node:fs/promises';
import sharp from 'sharp';
import { createBeachScene, createCloudScene, type Scene, size } from './scenes.ts';

const FOLDER = 'assets/onboarding';
/** Holds a clip until it is fully encoded. */
const SCRATCH_FOLDER = '.cache/onboarding';
/**
 * Gives clips of 240 and 180 frames, both shorter than the encoder's key-frame interval of 400.
 */
const FRAMES_PER_SECOND = 20;

const savePoster = (pixels: Buffer, name: string) =>
  sharp(pixels, { raw: { ...size, channels: 3 } })
    .jpeg({ quality: 80, mozjpeg: true })
    .toFile(`${FOLDER}/${name}.jpg`);

/** VP9 in WebM plays on Android and in browsers. */
const encoderOptions = (quality: number) => ({
  'c:v': 'libvpx-vp9',
  crf: quality,
  'b:v': 0,
  g: 400,
  deadline: 'good',
  'cpu-used': 1,
  vf: 'scale=out_color_matrix=bt709:out_range=tv,format=yuv420p',
  colorspace: 'bt709',
});
/**
 * Raw video has no header, so ffmpeg must learn the layout from these options, which have to
 * precede the input they describe.
 */
const frameFormat = {
  f: 'rawvideo',
  pix_fmt: 'rgb24',
  s: `${size.width}x${size.height}`,
  r: FRAMES_PER_SECOND,
};
const toArguments = (options: Record<string, string | number>) =>
  Object.entries(options).flatMap(([name, value]) => [`-${name}`, `${value}`]);

type Clip = { name: string; seconds: number; quality: number };

async function encodeClip(scene: Scene, { name, seconds, quality }: Clip) {
  const from = [...toArguments(frameFormat), '-i', '-'];
  const to = [...toArguments(encoderOptions(quality)), `${SCRATCH_FOLDER}/${name}.webm`];
  const ffmpeg = spawn('ffmpeg', ['-y', '-loglevel', 'error', ...from, ...to], {
    stdio: ['pipe', 'inherit', 'inherit'],
  });
  // Listens before the first frame is written, so that an early exit of ffmpeg isn't missed.
  const end = once(ffmpeg, 'close');
  const frames = seconds * FRAMES_PER_SECOND;
  // Stops one step short of time 1, at 239/240 for the longer clip: that frame equals the first
  // and would show twice in the loop.
  for (let frame = 0; frame < frames; frame++) {
    // Waits while the pipe is full. Otherwise frames would pile up in memory whenever drawing
    // outpaces encoding.
    if (!ffmpeg.stdin.write(scene(frame / frames))) await once(ffmpeg.stdin, 'drain');
  }
  ffmpeg.stdin.end();
  const [status] = await end;
  if (status !== 0) throw new Error(`ffmpeg exited with ${status}`);
  // Reached only after a successful exit, so a failed run leaves the previous clip in place.
  await rename(`${SCRATCH_FOLDER}/${name}.webm`, `${FOLDER}/${name}.webm`);
  await savePoster(scene(0), `${name}-poster`);
}

await mkdir(SCRATCH_FOLDER, { recursive: true });
await mkdir(FOLDER, { recursive: true });
await encodeClip(createCloudScene(), { name: 'cloud-onboarding', seconds: 12, quality: 30 });
await encodeClip(createBeachScene(), { name: 'beach-onboarding', seconds: 9, quality: 42 });
