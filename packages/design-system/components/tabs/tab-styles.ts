import type { ThemeTokens } from '../../theme/themes';
import { componentStyle } from '../../theme/component-style';
import type { TabVariant } from './tabs-context';

type Layer = 'root' | 'rootText' | 'icon';
type Active = 'on' | 'off';
type State = 'rest' | 'pressed';

const sizePath = (layer: Layer) => `tab/size/default/${layer}/rest`;
const variantPath = (variant: TabVariant, active: Active, layer: Layer, state: State) =>
  `tab/variant/${variant}/active/${active}/${layer}/${state}`;

/** One layer of a tab: what its variant says lies over what its size says. */
export const tabLayerStyle = (
  theme: ThemeTokens,
  variant: TabVariant,
  active: Active,
  layer: Layer,
  state: State,
) => componentStyle(theme, sizePath(layer), variantPath(variant, active, layer, state));

/** The surface of a selected tab, without its measures. */
export const selectedSurface = (theme: ThemeTokens, variant: TabVariant) =>
  componentStyle(theme, variantPath(variant, 'on', 'root', 'rest'));

/** The line under a selected tab has the colour of its label. */
export const underlineColor = (theme: ThemeTokens): string | undefined =>
  componentStyle(theme, variantPath('primary', 'on', 'rootText', 'rest')).color;

export const underlineThickness = 2;
