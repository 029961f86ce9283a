// Draws the multicolour icons: node tools/icons/draw-weather-icons.ts
// With "--check" it only verifies that the committed drawings are up to date.

import { ICON_PIXEL_SIZES } from '../../packages/design-system/icons/icon-sizes.ts';
import { Drawing } from './drawing.ts';
import { saveToKit } from './generated-file.ts';
import { weatherIcons } from './weather-icons.ts';

const entries = Object.entries(weatherIcons).map(([name, draw]) => {
  const drawings = ICON_PIXEL_SIZES.map((size) => `    '${draw(new Drawing(size)).markup()}',\n`);
  return `  ${name}: () => [\n${drawings.join('')}  ],\n`;
});

const source = `// Drawn by tools/icons/draw-weather-icons.ts.
import type { MulticolorIconName } from './multicolor-names';

/** The drawings of each icon for 12, 16, 24 and 32 points. A colour is the name of its role, followed by "@". */
export const multicolorDrawings: Record<MulticolorIconName, () => [string, string, string, string]> = {
${entries.join('')}};
`;

saveToKit('multicolor-drawings.ts', source);
