import { Checkbox, Text } from '@packages/design-system';
import { STEP_CONTROL_MAX_FONT_SCALE } from './step-parts';

type NotificationBenefitRowProps = {
  label: string;
  accessibilityHint: string;
  checked: boolean;
  onChange: (checked: boolean) => void;
};

export function NotificationBenefitRow({
  label,
  accessibilityHint,
  checked,
  onChange,
}: NotificationBenefitRowProps) {
  return (
    <Checkbox
      checked={checked}
      onChange={onChange}
      label={
        <Text variant="label2" flexShrink="1" maxFontSizeMultiplier={STEP_CONTROL_MAX_FONT_SCALE}>
          {label}
        </Text>
      }
      accessibilityLabel={label}
      accessibilityHint={accessibilityHint}
      maxFontSizeMultiplier={STEP_CONTROL_MAX_FONT_SCALE}
      width="100%"
      minHeight={52}
    />
  );
}
