export type Scheme = 'dark' | 'light';

/** Muted backgrounds on which the radar's colours stand out. */
export const palettes: Readonly<
  Record<Scheme, Record<'land' | 'water' | 'border' | 'road' | 'name', string>>
> = {
  dark: {
    land: '#20282f',
    water: '#12181d',
    border: '#5b6873',
    road: '#34404a',
    name: '#c3ccd4',
  },
  light: {
    land: '#eef1f0',
    water: '#c3d9e6',
    border: '#9aa7b0',
    road: '#ffffff',
    name: '#47525b',
  },
};
