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

type ButtonLook = { variant: ButtonVariant; size?: ButtonSize; disabled: boolean; pressed: boolean };

/** The parts of a button in one state; without a size, their colours alone. */
export function buttonStyles(theme: ThemeTokens, { variant, size, disabled, pressed }: ButtonLook) {
  const state = disabled ? 'disabled' : pressed ? 'pressed' : 'rest';
  const part = (name: string) =>
    componentStyle(theme, `button/size/${size}/${name}/rest`, `button/variant/${variant}/${name}/${state}`);
  // The inner shadow of the pressed state fades in by an animation of its own.
  const { boxShadow: _, ...root } = part('root');
  return { root, icon: part('icon'), text: part('rootText') };
}
