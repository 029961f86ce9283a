import { loadFonts } from './fonts';

it('fetches the common characters alone, and has them drawn by their own file', async () => {
  const known: string[] = [];
  const fetched: string[] = [];
  class FontFace {
    constructor(
      readonly family: string,
      readonly source: string,
    ) {}
    load = async () => fetched.push(this.source);
  }
  vi.stubGlobal('FontFace', FontFace);
  vi.stubGlobal('document', { fonts: { add: ({ source }: FontFace) => known.push(source) } });
  await loadFonts({
    Text: { common: 'latin.woff2', characters: 'U+0-FF', whole: 'text.ttf' },
    Rare: 'rare.ttf',
  });
  vi.unstubAllGlobals();

  expect(fetched).toEqual(['url("latin.woff2")']);
  // Of two that have a character, a browser takes the one that it has learned of last.
  expect(known).toEqual(['url("text.ttf")', 'url("latin.woff2")', 'url("rare.ttf")']);
});
