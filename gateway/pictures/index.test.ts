/*
 * Checks the three outcomes of handlePicture: undefined for a path that matches no route, 400 for
 * one that matches but has values out of range, and 200 with a real image.
 */
import sharp from 'sharp';
import { handlePicture } from './index.ts';

const statusOf = async (path: string) => (await handlePicture({ path }))?.status;

describe('picture URLs', () => {
  it.each([
    '/photos/1149/0/day-clear/../../secret.jpg',
    '/photos/1149/0/noon-clear/640x480.jpg',
    '/photos/1149/0/day-clear/640x480.png',
    '/photos/-1/0/day-clear/640x480.jpg',
    '/radar/now/7/68/41.png',
    '/basemap/../7/68/41.png',
    '/map/style-blue.json',
    '/styles/v1/local/../static/13.4,52.5,7/360x270',
    '/styles/v1/local/dark/static/13.4,52.5/360x270',
  ])('does not match %s', async (path) => {
    expect(await statusOf(path)).toBeUndefined();
  });

  // These have the right shape, so only the range checks stop them. At zoom 7 the columns end at 2
  // ** 7 - 1 = 127, and a box without width or height gives an infinite zoom.
  it.each([
    '/photos/1149/0/day-clear/9999x480.jpg',
    '/photos/1149/0/day-clear/640x0.jpg',
    '/radar/1700000000/7/128/41.png',
    '/basemap/dark/23/0/0.png',
    '/styles/v1/local/dark/static/13.4,95,7/360x270@2x',
    '/styles/v1/local/dark/static/13.4,52.5,7/0x270@2x',
    '/styles/v1/local/dark/static/[13,52,13,52]/360x270',
  ])('rejects %s', async (path) => {
    expect(await statusOf(path)).toBe(400);
  });
});

it('serves a plain photo of the requested size', async () => {
  const photo = await handlePicture({ path: '/photos/1149/0/day-clear/64x48.jpg', plainPhotos: true });
  const image = sharp(photo!.body);
  expect(await image.metadata()).toMatchObject({ format: 'jpeg', width: 64, height: 48 });
  // An image of a single colour has an entropy of 0.
  expect((await image.stats()).entropy).toBeCloseTo(0);
});
