import { Checkbox, Text } from '@design-system';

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
        <Text variant="label2" flexShrink="1">
          {label}
        </Text>
      }
      accessibilityLabel={label}
      accessibilityHint={accessibilityHint}
      width="100%"
      minHeight={52}
    />
  );
}
