import { cloneElement, isValidElement, type ReactElement, type ReactNode } from 'react';
import { Icon, type IconProps } from './icon';

type SlotProps = Omit<IconProps, 'name' | 'ref'>;

export type IconSlotProps = SlotProps & {
  /** An icon's name, an element whose own properties win over the slot's, or a function whose element follows the slot. */
  icon?: IconProps['name'] | ReactElement | ((props: SlotProps) => ReactNode) | false | null;
  /** Reaches an icon given by name only. */
  ref?: IconProps['ref'];
};

/** Draws the icon that a component was given, with the component's own settings. */
export function IconSlot({ icon, ref, ...slotProps }: IconSlotProps) {
  if (!icon) return null;
  if (typeof icon === 'string') return <Icon {...slotProps} name={icon} ref={ref} />;
  if (typeof icon !== 'function')
    return isValidElement<object>(icon) ? cloneElement(icon, { ...slotProps, ...icon.props }) : null;
  const drawn = icon(slotProps);
  return isValidElement(drawn) ? cloneElement(drawn, slotProps) : null;
}
