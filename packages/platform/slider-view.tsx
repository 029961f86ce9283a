import type { PointerEvent } from 'react';

export type SliderViewProps = {
  /** A whole number from 0 to `maximumValue`. */
  value: number;
  maximumValue: number;
  /** The thumb's centre stays half of this away from both ends. */
  thumbSize: number;
  /** What lies behind the slider. Android paints its track in this colour. */
  backgroundColor: string;
  onSlidingStart: () => void;
  onValueChange: (value: number) => void;
};

/**
 * An invisible slider that fills its parent and takes presses and drags. The caller renders the track, and handles
 * keys and screen readers. Not an `<input type="range">`, which would be a second control inside the caller's.
 */
export function SliderView({ maximumValue, thumbSize, onSlidingStart, onValueChange }: SliderViewProps) {
  function reportValue({ clientX, currentTarget }: PointerEvent) {
    const { left, width } = currentTarget.getBoundingClientRect();
    const fraction = (clientX - left - thumbSize / 2) / (width - thumbSize);
    onValueChange(Math.round(Math.min(Math.max(fraction, 0), 1) * maximumValue));
  }

  function startSliding(event: PointerEvent) {
    if (event.button !== 0) return;
    event.currentTarget.setPointerCapture(event.pointerId);
    onSlidingStart();
    reportValue(event);
  }

  return (
    <div
      style={{ position: 'absolute', inset: 0, touchAction: 'none', userSelect: 'none', cursor: 'pointer' }}
      onPointerDown={startSliding}
      onPointerMove={(event) => event.currentTarget.hasPointerCapture(event.pointerId) && reportValue(event)}
    />
  );
}
