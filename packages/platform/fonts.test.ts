import { loadFonts } from './fonts';

it('preloads only the subset, and prefers it for its characters', async () => {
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
  // Where two faces cover a character, the browser uses the one added last.
  expect(known).toEqual(['url("text.ttf")', 'url("latin.woff2")', 'url("rare.ttf")']);
});
