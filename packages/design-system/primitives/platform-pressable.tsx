import { type ComponentProps, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { type HostInstance, Pressable } from 'react-native';
import { describeView } from '@platform/accessibility';
import { passFocusOn } from '@platform/browser-focus';
import { keyPressed } from './browser-keys';

/** Roles that a browser can call selected. Among others the chosen one is the current one. */
const selectableRoles = ['tab', 'option', 'row'];

/**
 * A pressable with what a phone's has and a browser's lacks: the screen reader learns its state and its hint,
 * a hidden one is out of the keyboard's way too, the keyboard works every kind of control, and the focus outlives it.
 */
export function PlatformPressable({
  ref,
  accessibilityState: state,
  accessibilityHint: hint,
  accessibilityElementsHidden,
  importantForAccessibility,
  ...props
}: ComponentProps<typeof Pressable>) {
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
  useLayoutEffect(() => {
    // In a browser a view's reference is its element.
    const element = view.current as unknown as HTMLElement;
    return () => passFocusOn(element);
  }, []);

  return (
    <Pressable
      aria-busy={state?.busy}
      aria-checked={state?.checked}
      aria-expanded={state?.expanded}
      onKeyDown={keyPressed}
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
