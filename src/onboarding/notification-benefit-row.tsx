import { useTranslation } from '@/i18n';
import { Checkbox, Text } from '@design-system';

type NotificationBenefitRowProps = {
  label: string;
  checked: boolean;
  onChange: (checked: boolean) => void;
};

/** One kind of notification, with its tick. */
export function NotificationBenefitRow({ label, checked, onChange }: NotificationBenefitRowProps) {
  const { t } = useTranslation();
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
      accessibilityHint={t('onboarding.notifications.preferenceHint')}
      width="100%"
      minHeight={52}
    />
  );
}
