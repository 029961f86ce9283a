import { type ComponentProps, type ReactNode, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { type HostInstance, Pressable } from 'react-native';
import { describeView } from '@packages/platform/accessibility';
import { useFocusHandover } from '@packages/platform/focus-handover';
import { handleControlKeyDown } from './browser-keys';

/** Roles that allow `aria-selected`. Others get `aria-current`. */
const selectableRoles = ['tab', 'option', 'row'];

/**
 * Adds what react-native-web's `Pressable` lacks: accessibility state and hint, no tab stop while hidden, keyboard
 * handling for every role, and moving the focus on at unmount.
 */
export function PlatformPressable({
  ref,
  accessibilityState: state,
  accessibilityHint: hint,
  accessibilityElementsHidden,
  importantForAccessibility,
  ...props
}: ComponentProps<typeof Pressable>): ReactNode {
  const isHidden =
    props['aria-hidden'] ||
    accessibilityElementsHidden ||
    importantForAccessibility === 'no-hide-descendants';
  const isSelected = props['aria-selected'] ?? state?.selected;
  const isSelectable = selectableRoles.includes(props.role ?? props.accessibilityRole ?? '');
  // ARIA gives a button no value, so it joins the hint, unless it only repeats a state.
  const hasState =
    (props['aria-expanded'] ?? props['aria-checked'] ?? state?.expanded ?? state?.checked) !== undefined;
  const description = [!hasState && props.accessibilityValue?.text, hint].filter(Boolean).join('. ');

  const view = useRef<HostInstance>(null);
  useImperativeHandle(ref, () => view.current as HostInstance);
  useLayoutEffect(() => describeView(view.current, description), [description]);
  useFocusHandover(view);

  return (
    <Pressable
      aria-busy={state?.busy}
      aria-checked={state?.checked}
      aria-expanded={state?.expanded}
      onKeyDown={handleControlKeyDown}
      tabIndex={isHidden ? -1 : undefined}
      {...props}
      {...(isSelectable
        ? { 'aria-selected': isSelected }
        : { 'aria-selected': undefined, 'aria-current': isSelected || undefined })}
      aria-hidden={isHidden || undefined}
      ref={view}
    />
  );
}
