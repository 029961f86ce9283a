/** The colours of the multicolour icons for dark and light backgrounds. */
const multicolorPalettes = {
  dark: {
    sun: '#FFD333',
    ray: '#FFCC00',
    dusk: '#FF9E42',
    afterglow: '#A595F8',
    moon: '#CAC2FF',
    moonShade: '#A595F8',
    fair: '#FFFFFF',
    fairShade: '#C7CFD6',
    grey: '#B0B9C1',
    greyShade: '#8A949E',
    storm: '#8A949E',
    stormShade: '#5B636A',
    back: '#78828C',
    rain: '#12A9FF',
    ice: '#A2DAFF',
    snow: '#FFFFFF',
    bolt: '#FFCC00',
    mist: '#B0B9C1',
    hot: '#FF6A5E',
    glass: '#FFFFFF',
    ground: '#B0B9C1',
    night: '#4A535C',
    lit: '#CAC2FF',
    brand: '#A595F8',
    brandTop: '#8180FE',
    brandFoot: '#7D2EFF',
  },
  light: {
    sun: '#FFCC00',
    ray: '#FFCC00',
    dusk: '#FF8915',
    afterglow: '#A595F8',
    moon: '#A595F8',
    moonShade: '#CAC2FF',
    fair: '#B0B9C1',
    fairShade: '#8A949E',
    grey: '#8F99A3',
    greyShade: '#6E7780',
    storm: '#6E7780',
    stormShade: '#5B636A',
    back: '#5B636A',
    rain: '#0063EB',
    ice: '#188FFF',
    snow: '#188FFF',
    bolt: '#FFCC00',
    mist: '#7B858F',
    hot: '#EE2B3A',
    glass: '#8F99A3',
    ground: '#7B858F',
    night: '#5B636A',
    lit: '#CAC2FF',
    brand: '#7D2EFF',
    brandTop: '#9B66FF',
    brandFoot: '#6210E8',
  },
};

export type MulticolorRole = keyof typeof multicolorPalettes.dark;

/** Wraps a drawing in an SVG root and replaces its "role@" placeholders with the scheme's colours. */
export function svgDocument(drawing: string, size: number, scheme: keyof typeof multicolorPalettes): string {
  const palette: Record<string, string> = multicolorPalettes[scheme];
  const painted = drawing.replace(/"(\w+)@"/g, (_, role: string) => `"${palette[role]}"`);
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" fill="none">${painted}</svg>`;
}
