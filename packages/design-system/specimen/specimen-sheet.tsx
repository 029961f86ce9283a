/*
 * Assembles the whole gallery into one scrolling page with switches for theme and text scale. The
 * section components are listed in two columns, which stand side by side on wide screens and stack
 * on narrow ones. The theme choice is written to the shared theme runtime and read back from it,
 * while the text scale is kept in local state and passed on to a global phone object where one
 * exists.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import {
  Box,
  breakpoints,
  HStack,
  LorixGestureProvider,
  Tab,
  TabList,
  Tabs,
  Text,
  type ThemeName,
  themeRuntime,
  useThemeRuntime,
  VStack,
} from '..';
import { ButtonSpecimens, IconButtonSpecimens } from './buttons';
import { CheckboxSpecimens, FormLabelSpecimens, RadioSpecimens, SwitchSpecimens } from './controls';
import {
  BoxSpecimens,
  IconSpecimens,
  PressableSpecimens,
  SurfaceSpecimens,
  TextSpecimens,
} from './foundation';
import {
  NestedScrollSpecimens,
  PageControlSpecimens,
  PopoverSpecimens,
  ProgressiveBlurSpecimens,
  SheetSpecimens,
  TabsSpecimens,
} from './overlays';

/**
 * Holds component functions, not elements; SpecimenSheet renders them in this order. A new section
 * appears only once it is listed here.
 */
const columns = [
  [
    ButtonSpecimens,
    IconButtonSpecimens,
    PopoverSpecimens,
    TabsSpecimens,
    PageControlSpecimens,
    NestedScrollSpecimens,
    SheetSpecimens,
  ],
  [
    CheckboxSpecimens,
    RadioSpecimens,
    SwitchSpecimens,
    FormLabelSpecimens,
    ProgressiveBlurSpecimens,
    PressableSpecimens,
    SurfaceSpecimens,
    BoxSpecimens,
    TextSpecimens,
    IconSpecimens,
  ],
];

/** A gallery of every component in every state. */
export function SpecimenSheet() {
  const { rt } = useThemeRuntime();
  // The limit itself counts as wide: a screen exactly breakpoints.lg across gets two columns.
  const isWide = rt.screen.width >= breakpoints.lg;
  // Kept as a string because tab values are strings; changeScale converts it, so "2" becomes a
  // fontScale of 2.
  const [scale, setScale] = useState('1');
  const changeScale = (next: string) => {
    setScale(next);
    // Without a global phone object the optional chaining skips the call, and only the selected
    // tab changes.
    globalThis.phone?.change({ fontScale: Number(next) });
  };
  // On narrow screens the style expressions yield false, which React Native ignores, so the
  // columns stack.
  return (
    <LorixGestureProvider>
      <Box flex="1" backgroundColor="secondary" accessibilityRole="main">
        <ScrollView contentContainerStyle={styles.page}>
          <HStack gap="4" alignItems="center" flexWrap="wrap">
            <Text variant="display3" accessibilityRole="header" aria-level={1}>
              The component kit
            </Text>
            <Choice
              label="Theme"
              options={['dark', 'light']}
              selected={rt.themeName}
              onSelect={(name) => themeRuntime.setTheme(name as ThemeName)}
            />
            <Choice label="Text scale" options={['1', '2']} selected={scale} onSelect={changeScale} />
          </HStack>
          <Box style={[styles.columns, isWide && styles.row]}>
            {columns.map((sections, index) => (
              <VStack key={index} gap="4" style={isWide && styles.column}>
                {sections.map((Specimens) => (
                  <Specimens key={Specimens.name} />
                ))}
              </VStack>
            ))}
          </Box>
        </ScrollView>
      </Box>
    </LorixGestureProvider>
  );
}

type ChoiceProps = { label: string; options: string[]; selected: string; onSelect: (option: string) => void };

/**
 * A controlled tab list used as a picker, with no panels. The highlight moves only when the parent
 * passes a new selected value, so onSelect has to lead to one.
 */
const Choice = ({ label, options, selected, onSelect }: ChoiceProps) => (
  <Tabs variant="secondary" selectedId={selected} onSelectionChange={onSelect}>
    <TabList accessibilityLabel={label}>
      {options.map((option) => (
        <Tab key={option} value={option}>
          {option}
        </Tab>
      ))}
    </TabList>
  </Tabs>
);

const styles = StyleSheet.create({
  page: { padding: 16, gap: 16 },
  columns: { gap: 16 },
  row: { flexDirection: 'row' },
  column: { flex: 1 },
});
