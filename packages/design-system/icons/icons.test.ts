import { glyphMap } from './glyph-map';
import { glyphFor } from './glyphs';
import { svgGlyphNames, svgMap } from './multicolor-icons';
import { conditionDescriptionToSymbol, getWeatherIconName } from './weather-condition';

it.each([
  ['A11Y', 'fill', 12, 0xf0000],
  ['A11Y', 'outline', 32, 0xf0007],
  ['Accessible', 'fill', 12, 0xf0008],
  ['Cloud', 'outline', 24, 0xf0416],
  ['Warning', 'fill', 16, 0xf1309],
  ['ZIP', 'outline', 32, 0xf13b7],
  ['cloud', 'outline', 24, undefined],
  ['Cloud', 'multicolor', 24, undefined],
  ['Cloud', 'fill', 20, undefined],
  ['PartlySunny', 'fill', 24, undefined],
  ['constructor', 'fill', 24, undefined],
])('the glyph of %s, %s, %i', (name, variant, size, codePoint) => {
  expect(glyphFor(name, variant, size)?.codePointAt(0)).toBe(codePoint);
});

it('lists every glyph with a character of its own, in the order of the font', () => {
  const codePoints = Object.values(glyphMap).map((character) => character!.codePointAt(0));
  expect(codePoints).toEqual(Array.from({ length: 5048 }, (_, position) => 0xf0000 + position));
  expect(glyphMap['CardsCheck-fill-24']?.codePointAt(0)).toBe(0xf0332);
});

it('has a complete SVG document for every icon, scheme and size', () => {
  const keys = svgGlyphNames.flatMap((name) =>
    ['light', 'dark'].flatMap((scheme) => [12, 16, 24, 32].map((size) => `${name}-${scheme}-${size}`)),
  );
  expect(Object.keys(svgMap)).toEqual(keys);
  const documents = keys.map((key) => svgMap[key]!);
  // Duplicates would mean that a size or a scheme has no artwork of its own.
  expect(new Set(documents)).toHaveLength(512);
  // `SvgDocument` adds the viewBox, and a duplicate attribute is invalid XML.
  const whole =
    /^<svg xmlns="http:\/\/www.w3.org\/2000\/svg" width="(\d+)" height="\1" fill="none">(?!.*(viewBox|undefined|@)).+<\/svg>$/;
  expect(documents.filter((document) => !whole.test(document))).toEqual([]);
});

it.each(['NewMoon-dark-32', 'sun-dark-24', 'Sun-dark-20', 'Sun-blue-24', 'constructor'])(
  'has no %s',
  (key) => {
    expect(svgMap[key]).toBeUndefined();
  },
);

it.each([
  ['Thunderstorms', 'Lightning'],
  ['Snowstorm', 'Lightning'],
  ['Rain and Snow', 'Snow'],
  ['Freezing Drizzle', 'Rain'],
  ['Mist', 'Fog'],
  ['Partly Cloudy', 'PartlySunny'],
  ['Mostly Cloudy', 'Cloud'],
  ['OVERCAST', 'Cloud'],
  ['Hazy Sunshine', 'Sun'],
  ['', 'Sun'],
])('shows "%s" as %s', (description, icon) => {
  expect(getWeatherIconName(conditionDescriptionToSymbol(description))).toBe(icon);
});

it.each(['Cloud.sun.fill', 'toString'])('has no icon for the symbol "%s"', (symbol) => {
  expect(getWeatherIconName(symbol)).toBeUndefined();
});
