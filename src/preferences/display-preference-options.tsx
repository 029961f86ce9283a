/*
 * Renders the display options as a radio group, in the order the caller gives. The caller owns the
 * selection: a tap is logged under the caller's module name and then passed to `onSelect`, and the
 * mark moves only when a new `selectedPreference` comes in.
 */
import { ActivityIndicator } from 'react-native';
import { logThemeTap } from '@/analytics';
import type { DisplayPreference } from '@/core/appearance';
import { useTranslation } from '@/i18n';
import { Badge, Icon, useTheme } from '@packages/design-system';
import { PreferenceRadioGroup, PreferenceRadioRow } from './preference-radio-row';

/**
 * `Label` and `Hint` are appended to each prefix, so a new option needs both texts. `as const`
 * keeps the prefixes literal, so that the joined keys stay literal types too.
 */
const displayOptions = {
  system: { textPrefix: 'preferences.display.systemDefault', icon: 'Sync' },
  dark: { textPrefix: 'preferences.display.dark', icon: 'Night' },
  light: { textPrefix: 'preferences.display.light', icon: 'Sun' },
} as const;

type DisplayPreferenceOptionsProps = {
  /** The analytics module of the taps. */
  moduleName: string;
  /**
   * Also decides which options exist: one that is left out is not rendered.
   */
  order: readonly DisplayPreference[];
  selectedPreference: DisplayPreference;
  onSelect: (preference: DisplayPreference) => void;
  showNewBadge?: boolean;
  /**
   * Applies to all rows at once, while `loadingPreference` marks a single one.
   */
  disabled?: boolean;
  /** The option that shows a spinner in place of its radio. */
  loadingPreference?: DisplayPreference;
};

export function DisplayPreferenceOptions({
  moduleName,
  order,
  selectedPreference,
  onSelect,
  showNewBadge = false,
  disabled = false,
  loadingPreference,
}: DisplayPreferenceOptionsProps) {
  const { t } = useTranslation();

  function renderOption(preference: DisplayPreference) {
    const { textPrefix, icon } = displayOptions[preference];
    const label = t(`${textPrefix}Label`);
    const testID = `display-option-${preference}`;
    const isSelected = preference === selectedPreference;
    const isSystem = preference === 'system';
    // Without a `loadingPreference` this is false for every option.
    const isLoading = preference === loadingPreference;
    // Only the light option can carry the badge, and only where the caller asks for it.
    const isNew = showNewBadge && preference === 'light';
    // The system option keeps a filled icon even when it is not selected, so its colour alone
    // shows the state there. The other two change both shape and colour.
    return (
      <PreferenceRadioRow
        key={preference}
        testID={testID}
        label={label}
        descriptor={isSystem ? t('preferences.display.systemDefaultDescriptor') : undefined}
        accessibilityLabel={label}
        accessibilityHint={t(`${textPrefix}Hint`)}
        leading={
          <Icon
            name={icon}
            size="sm"
            variant={isSystem || isSelected ? 'fill' : 'outline'}
            color={isSelected ? 'primary' : 'secondary'}
            aria-hidden
          />
        }
        badge={
          isNew && (
            <Badge variant="brand-secondary" size="xs" alignSelf="center">
              {t('preferences.display.newBadgeLabel')}
            </Badge>
          )
        }
        trailing={isLoading ? <Spinner testID={`${testID}-spinner`} /> : undefined}
        selected={isSelected}
        busy={isLoading}
        disabled={disabled}
        onPress={() => {
          // Logged before the callback, and without comparing it with the current selection.
          logThemeTap(moduleName, preference);
          onSelect(preference);
        }}
      />
    );
  }

  return (
    <PreferenceRadioGroup label={t('preferences.display.sectionLabel')}>
      {order.map(renderOption)}
    </PreferenceRadioGroup>
  );
}

/**
 * Hidden from screen readers, since the row itself is given `busy`. Its test ID derives from the
 * row's, as in `display-option-dark-spinner`.
 */
function Spinner({ testID }: { testID: string }) {
  const theme = useTheme();
  return <ActivityIndicator testID={testID} size="small" color={theme.colors.foreground.brand} aria-hidden />;
}
