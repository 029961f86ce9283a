/*
 * Shows the preferences sheet and coordinates two staged choices, units and appearance. Picks go
 * to `useStagedUnits` and `useStagedDisplay`, and the confirm button settles both. Applying units
 * takes time: the sheet stays open with its sections disabled until the hook calls the `close` it
 * was given. An appearance is previewed at once and is also saved when the screen unmounts,
 * whereas a unit choice needs the button.
 */
import { StyleSheet } from 'react-native';
import { getLocationStatusFields, logTap, useScreenView } from '@/analytics';
import { useFeatures } from '@/core/features';
import { useSavedLocations } from '@/core/places';
import type { UnitSystem } from '@/core/units';
import { useCloseScreen } from '@/core/use-close-screen';
import { useTranslation } from '@/i18n';
import { Box, Sheet, useIsLargeTextLayout } from '@packages/design-system';
import { ConfirmButton, type ConfirmState } from './confirm-button';
import { DisplayPreferenceOptions } from './display-preference-options';
import { MenuListSection } from './menu-list';
import { NotificationsSection } from './notification-settings/notifications-section';
import { SupportMenu } from './support-menu';
import { getUnitOptions, UnitsPreferenceSection } from './units-preference-section';
import { useStagedDisplay } from './use-staged-display';
import { useStagedUnits } from './use-staged-units';

const MODULE_NAME = 'display_settings';
/**
 * Defined outside the component, so the options get the same array on each render.
 */
const DISPLAY_ORDER = ['system', 'dark', 'light'] as const;

export function PreferencesScreen() {
  const { t } = useTranslation();
  const { notificationSettings } = useFeatures();
  const { selectedWoeid } = useSavedLocations();
  const close = useCloseScreen();
  // `close` runs once the applied units have settled, not when the button is pressed.
  const units = useStagedUnits(close);
  const display = useStagedDisplay();
  const isBusy = units.isApplying;
  const isLargeText = useIsLargeTextLayout();

  useScreenView({
    name: 'settings',
    pageTypeDetail: 'settings',
    key: String(selectedWoeid),
    params: getLocationStatusFields(selectedWoeid === null),
  });

  // Logs and stages the choice; nothing is applied until `handleConfirm`.
  function handleUnitSelect(unitSystem: UnitSystem) {
    logTap({
      eventDescription: 'unit_tap',
      moduleName: MODULE_NAME,
      linkElement: 'setting',
      linkText: unitSystem,
    });
    units.select(unitSystem);
  }

  // Units that cannot be applied yet stop the whole confirm, before the appearance is saved.
  // Otherwise the appearance goes first, a no-op when unchanged, and then either `apply` leads to
  // closing through its callback or, without a unit change, the sheet closes here.
  function handleConfirm() {
    if (units.isChanged && !units.canApply) return;
    display.save();
    if (units.isChanged) units.apply();
    else close();
  }

  // The order sets the priority: while units are being applied the state is `busy`, and with both
  // choices changed it is `unitsChanged`, not `displayChanged`.
  function getConfirmState(): ConfirmState {
    if (isBusy) return 'busy';
    if (units.isChanged) return 'unitsChanged';
    return display.isChanged ? 'displayChanged' : 'unchanged';
  }

  return (
    <Sheet edges={['top']} backgroundColor="elevation-0" style={styles.screen}>
      <Sheet.Header
        title={t('preferences.title')}
        // Large text would show through behind the title.
        backgroundColor={isLargeText ? 'elevation-0' : undefined}
        scrimColor="elevation-0"
        rightSlot={<ConfirmButton state={getConfirmState()} onPress={handleConfirm} />}
      />
      <Sheet.Content
        showsVerticalScrollIndicator
        role="group"
        accessibilityLabel={t('preferences.scrollLabel')}
        accessibilityHint={t('preferences.scrollHint')}
      >
        <Box spacingHorizontal="4" spacingTop="1">
          <SupportMenu disabled={isBusy} />
          {notificationSettings && <NotificationsSection disabled={isBusy} />}
          <UnitsPreferenceSection
            sectionLabel={t('preferences.units.sectionLabel')}
            options={getUnitOptions(t)}
            selectedUnitSystem={units.selected}
            onSelect={handleUnitSelect}
            disabled={isBusy}
          />
          {display.enabled && (
            <MenuListSection label={t('preferences.display.sectionLabel')}>
              <DisplayPreferenceOptions
                moduleName={MODULE_NAME}
                order={DISPLAY_ORDER}
                selectedPreference={display.selected}
                onSelect={display.select}
                disabled={isBusy}
              />
            </MenuListSection>
          )}
        </Box>
      </Sheet.Content>
    </Sheet>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
