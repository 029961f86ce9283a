import { componentStyle } from '../../theme/component-style';
import type { ThemeTokens } from '../../theme/themes';

type NameAt<Path extends string> = keyof ThemeTokens['components'] extends infer Key
  ? Key extends `${Path}/${infer Name}/root/rest`
    ? Name
    : never
  : never;

export type ButtonVariant = NameAt<'button/variant'>;
export type ButtonSize = NameAt<'button/size'>;
export type IconButtonSize = NameAt<'iconButton/size'>;

type ButtonStyleOptions = { variant: ButtonVariant; size?: ButtonSize; disabled: boolean; pressed: boolean };

/** The styles of a button's parts in one state; only their colours if `size` is omitted. */
export function buttonStyles(theme: ThemeTokens, { variant, size, disabled, pressed }: ButtonStyleOptions) {
  const state = disabled ? 'disabled' : pressed ? 'pressed' : 'rest';
  const part = (name: string) =>
    componentStyle(theme, `button/size/${size}/${name}/rest`, `button/variant/${variant}/${name}/${state}`);
  // `usePressEffects` animates the pressed shadow.
  const { boxShadow: _, ...root } = part('root');
  return { root, icon: part('icon'), text: part('rootText') };
}
