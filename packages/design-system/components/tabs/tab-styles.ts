import { componentStyle } from '../../theme/component-style';
import type { ThemeTokens } from '../../theme/themes';
import type { TabVariant } from './tabs-context';

type Layer = 'root' | 'rootText' | 'icon';
type Active = 'on' | 'off';
type State = 'rest' | 'pressed';

type LayerOfVariant = [theme: ThemeTokens, variant: TabVariant, active: Active, layer: Layer, state: State];

export const getTabSizeLayerStyle = (theme: ThemeTokens, layer: Layer) =>
  componentStyle(theme, `tab/size/default/${layer}/rest`);

export const getTabLayerStyle = (...[theme, variant, active, layer, state]: LayerOfVariant) =>
  componentStyle(theme, `tab/variant/${variant}/active/${active}/${layer}/${state}`);

/** A layer's size record merged with its variant record, which wins. */
export const getMergedTabLayerStyle = (...[theme, variant, active, layer, state]: LayerOfVariant) => ({
  ...getTabSizeLayerStyle(theme, layer),
  ...getTabLayerStyle(theme, variant, active, layer, state),
});

/** The line under a selected tab has the colour of its label. */
export const underlineColor = (theme: ThemeTokens): string | undefined =>
  getTabLayerStyle(theme, 'primary', 'on', 'rootText', 'rest').color;

export const UNDERLINE_THICKNESS = 2;
