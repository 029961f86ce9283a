// Real flexbox with Yoga, the phone's own layout engine. Only text sizes are estimated.

import Yoga from 'yoga-layout';

const config = Yoga.Config.create();
config.setErrata(Yoga.ERRATA_ALL);
config.setPointScaleFactor(3);
export const createYogaNode = () => Yoga.Node.create(config);

const constant = (group, name) =>
  Yoga[`${group}_${name.replace('nowrap', 'no_wrap').replace('-', '_').toUpperCase()}`];
const capitalise = (name) => name[0].toUpperCase() + name.slice(1);

/** The Yoga setter for each layout style. */
const setters = {
  position: (node, value) => node.setPositionType(constant('POSITION_TYPE', value)),
  gap: (node, value) => node.setGap(Yoga.GUTTER_ALL, value),
  rowGap: (node, value) => node.setGap(Yoga.GUTTER_ROW, value),
  columnGap: (node, value) => node.setGap(Yoga.GUTTER_COLUMN, value),
};
const sizes =
  'width height minWidth minHeight maxWidth maxHeight flex flexGrow flexShrink flexBasis aspectRatio';
for (const name of sizes.split(' ')) setters[name] = (node, value) => node[`set${capitalise(name)}`](value);
const enumGroups = {
  flexDirection: 'FLEX_DIRECTION',
  flexWrap: 'WRAP',
  justifyContent: 'JUSTIFY',
  display: 'DISPLAY',
  alignItems: 'ALIGN',
  alignSelf: 'ALIGN',
  alignContent: 'ALIGN',
  overflow: 'OVERFLOW',
};
for (const [name, group] of Object.entries(enumGroups))
  setters[name] = (node, value) => node[`set${capitalise(name)}`](constant(group, value));
for (const side of ['', 'Top', 'Bottom', 'Left', 'Right', 'Start', 'End', 'Horizontal', 'Vertical']) {
  const edge = constant('EDGE', side || 'all');
  setters[`margin${side}`] = (node, value) => node.setMargin(edge, value);
  setters[`padding${side}`] = (node, value) => node.setPadding(edge, value);
  setters[`border${side}Width`] = (node, value) => node.setBorder(edge, value);
  setters[side.toLowerCase() || 'inset'] = (node, value) => node.setPosition(edge, value);
}
delete setters.horizontal;

export function applyStyle(node, props) {
  const fresh = createYogaNode();
  for (const [name, value] of Object.entries(props)) if (value != null) setters[name]?.(fresh, value);
  node.copyStyle(fresh);
  fresh.free();
}

export function measureText(text, { fontSize, lineHeight, numberOfLines }, availableWidth) {
  const width = text.length * (fontSize ?? 14) * 0.5;
  const lines = Math.min(
    width > availableWidth ? Math.ceil(width / Math.max(availableWidth, 1)) : 1,
    numberOfLines || Infinity,
  );
  return {
    width: width > availableWidth ? availableWidth : width,
    height: lines * (lineHeight ?? (fontSize ?? 14) * 1.2),
  };
}
