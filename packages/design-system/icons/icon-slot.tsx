import { cloneElement, isValidElement, type ReactElement, type ReactNode } from 'react';
import { Icon, type IconProps } from './icon';

type SlotProps = Omit<IconProps, 'name' | 'ref'>;

export type IconSlotProps = SlotProps & {
  /** An icon name, an element (its props override the slot's) or a render function (the slot's props override). */
  icon?: IconProps['name'] | ReactElement | ((props: SlotProps) => ReactNode) | false | null;
  /** Forwarded only when `icon` is a name. */
  ref?: IconProps['ref'];
};

/** Renders a component's icon prop with that component's icon settings. */
export function IconSlot({ icon, ref, ...slotProps }: IconSlotProps) {
  if (!icon) return null;
  if (typeof icon === 'string') return <Icon {...slotProps} name={icon} ref={ref} />;
  if (typeof icon !== 'function')
    return isValidElement<object>(icon) ? cloneElement(icon, { ...slotProps, ...icon.props }) : null;
  const element = icon(slotProps);
  return isValidElement(element) ? cloneElement(element, slotProps) : null;
}
