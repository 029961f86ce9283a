/*
 * Checks the slide geometry for full-size, narrow, very wide and tiny tracks, feeding each
 * computed slide width into the functions that depend on it.
 */
import { buttonWidthFor, previewSize, slideWidthFor, snapOffsets, WIDGET_PROMO_SLIDES } from './slides';

// At 320 points the slide is 320 * 278 / 372, rounded to 239. The step is then 245, the end 3 *
// 245 - 6 - 320 = 409, and the middle offset 245 - 40.5, rounded to 205.
it.each([
  {
    track: 372,
    slide: 278,
    button: 240,
    offsets: [0, 237, 474],
    previews: ['138x138', '202x138', '202x161'],
    radius: 17,
  },
  {
    track: 320,
    slide: 239,
    button: 206,
    offsets: [0, 205, 409],
    previews: ['120x120', '175x120', '175x139'],
    radius: 15,
  },
  {
    track: 900,
    slide: 278,
    button: 240,
    offsets: [0, 0, 0],
    previews: ['138x138', '202x138', '202x161'],
    radius: 17,
  },
  { track: 40, slide: 30, button: 26, offsets: [0, 31, 62], previews: ['0x0', '0x0', '0x0'], radius: 0 },
])('lays out a track of $track points', (expected) => {
  const { track } = expected;
  const slide = slideWidthFor(track);
  const previews = WIDGET_PROMO_SLIDES.map((each) => previewSize(each, slide));

  expect({
    track,
    slide,
    button: buttonWidthFor(slide),
    offsets: snapOffsets(3, slide, track),
    previews: previews.map(({ width, height }) => `${width}x${height}`),
    radius: previews[0]!.borderRadius,
  }).toEqual(expected);
});
