// Real flexbox with Yoga, the phone's own layout engine. Only text sizes are estimated.

import Yoga from 'yoga-layout';

const config = Yoga.Config.create();
config.setErrata(Yoga.ERRATA_ALL);
config.setPointScaleFactor(3);
export const createBox = () => Yoga.Node.create(config);

const constant = (group, name) =>
  Yoga[`${group}_${name.replace('nowrap', 'no_wrap').replace('-', '_').toUpperCase()}`];
const upper = (name) => name[0].toUpperCase() + name.slice(1);

/** The Yoga setter for each layout style. */
const setters = {
  position: (box, value) => box.setPositionType(constant('POSITION_TYPE', value)),
  gap: (box, value) => box.setGap(Yoga.GUTTER_ALL, value),
  rowGap: (box, value) => box.setGap(Yoga.GUTTER_ROW, value),
  columnGap: (box, value) => box.setGap(Yoga.GUTTER_COLUMN, value),
};
const sizes =
  'width height minWidth minHeight maxWidth maxHeight flex flexGrow flexShrink flexBasis aspectRatio';
for (const name of sizes.split(' ')) setters[name] = (box, value) => box[`set${upper(name)}`](value);
const choices = {
  flexDirection: 'FLEX_DIRECTION',
  flexWrap: 'WRAP',
  justifyContent: 'JUSTIFY',
  display: 'DISPLAY',
};
Object.assign(choices, {
  alignItems: 'ALIGN',
  alignSelf: 'ALIGN',
  alignContent: 'ALIGN',
  overflow: 'OVERFLOW',
});
for (const [name, group] of Object.entries(choices))
  setters[name] = (box, value) => box[`set${upper(name)}`](constant(group, value));
for (const side of ['', 'Top', 'Bottom', 'Left', 'Right', 'Start', 'End', 'Horizontal', 'Vertical']) {
  const edge = constant('EDGE', side || 'all');
  setters[`margin${side}`] = (box, value) => box.setMargin(edge, value);
  setters[`padding${side}`] = (box, value) => box.setPadding(edge, value);
  setters[`border${side}Width`] = (box, value) => box.setBorder(edge, value);
  setters[side.toLowerCase() || 'inset'] = (box, value) => box.setPosition(edge, value);
}
delete setters.horizontal;

export function applyStyle(box, props) {
  const fresh = createBox();
  for (const [name, value] of Object.entries(props)) if (value != null) setters[name]?.(fresh, value);
  box.copyStyle(fresh);
  fresh.free();
}

export function measureText(text, { fontSize, lineHeight, numberOfLines }, room) {
  const width = text.length * (fontSize ?? 14) * 0.5;
  const lines = Math.min(width > room ? Math.ceil(width / Math.max(room, 1)) : 1, numberOfLines || Infinity);
  return { width: width > room ? room : width, height: lines * (lineHeight ?? (fontSize ?? 14) * 1.2) };
}
