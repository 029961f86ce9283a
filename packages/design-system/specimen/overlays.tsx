/*
 * Renders the interactive and layered part of the gallery: popovers, tabs, page dots, nested
 * scrolling, sheets and the progressive blur. Small helper components hold the state or shared
 * markup that a section needs: ConditionMenu remembers its choice, Dots remembers its page, and
 * DayTabs passes its props on to Tabs. Sheet header actions share one empty handler, so pressing
 * them does nothing. Several constants and the style sheet are declared below the functions that
 * use them, which works because those functions run only at render, after the whole module has
 * been evaluated.
 */
import { useState } from 'react';
import { StyleSheet, type ScrollViewInstance } from 'react-native';
import { ScrollView } from 'react-native-gesture-handler';
import { PagerView } from '@packages/platform/pager-view';
import {
  Box,
  Button,
  HStack,
  Icon,
  NestedScrollableHost,
  PageControlView,
  Popover,
  PopoverContent,
  PopoverDescription,
  PopoverDismiss,
  type PopoverProps,
  PopoverTitle,
  PopoverTrigger,
  Pressable,
  ProgressiveBlur,
  Sheet,
  SheetHeader,
  type SheetHeaderAction,
  Tab,
  TabList,
  TabPanel,
  Tabs,
  type TabsProps,
  Text,
  useTheme,
  VStack,
  withAlpha,
} from '..';
import { Section, Specimen } from './frame';

/**
 * Each string is the menu row's text, its key and the value stored as the selection, so entries
 * must be unique.
 */
const conditions = ['Wind', 'Humidity', 'UV index'];

function ConditionMenu() {
  // Must be one of the conditions for a row to be highlighted at first. The same state feeds the
  // trigger's label, so choosing "Humidity" changes the button text and moves the highlight
  // together.
  const [selected, setSelected] = useState('Wind');
  // Each row is a Pressable handed to PopoverDismiss through its render prop. The Pressable's own
  // onPress stores the choice, while closing the menu is left to PopoverDismiss, so the row needs
  // no open state or close callback.
  return (
    <Popover align="start" offset={4} hideArrow hideDismissButton useFullWindowOverlay={false}>
      <PopoverTrigger
        render={
          <Button variant="info" endIcon="ChevronDown" accessibilityHint="Opens the condition menu">
            {selected}
          </Button>
        }
      />
      <PopoverContent accessibilityRole="menu" accessibilityLabel="Conditions">
        <VStack offset="4" minWidth={240} style={styles.menu}>
          {conditions.map((condition) => (
            <PopoverDismiss
              key={condition}
              render={
                <Pressable
                  accessibilityRole="menuitem"
                  onPress={() => setSelected(condition)}
                  backgroundColor={condition === selected ? 'brand-secondary' : undefined}
                  minHeight={44}
                  justifyContent="center"
                  spacingHorizontal="4"
                  spacingVertical="3.5"
                >
                  <Text color={condition === selected ? 'brand' : 'secondary'}>{condition}</Text>
                </Pressable>
              }
            />
          ))}
        </VStack>
      </PopoverContent>
    </Popover>
  );
}

/**
 * Checked against the placements Popover accepts. Each one names its trigger button, so the label
 * tells which side that popover asks for.
 */
const placements = ['top', 'bottom', 'start', 'end'] satisfies PopoverProps['placement'][];

export function PopoverSpecimens() {
  return (
    <Section title="Popover">
      <Specimen name="A menu">
        <ConditionMenu />
      </Specimen>
      <Specimen name="With an arrow and a close button">
        {placements.map((placement) => (
          <Popover key={placement} placement={placement}>
            <PopoverTrigger render={<Button variant="secondary">{placement}</Button>} />
            <PopoverContent maxWidth={260} accessibilityLabel="About the UV index">
              <PopoverTitle>UV index</PopoverTitle>
              <PopoverDescription>Tells how strongly the sun burns at noon.</PopoverDescription>
            </PopoverContent>
          </Popover>
        ))}
      </Specimen>
    </Section>
  );
}

/**
 * The day string links a tab to its panel: it is the Tab's value and the TabPanel's tabId.
 * Changing one entry changes both, but defaultSelectedId="Tomorrow" in TabsSpecimens has to be
 * updated by hand.
 */
const days = ['Today', 'Tomorrow', 'Saturday'];

/**
 * Every prop goes straight to Tabs, so callers choose the variant, the starting tab and the motion
 * while the days stay the same. No selectedId is passed in this document, so the selection is left
 * to Tabs itself.
 */
function DayTabs(props: TabsProps) {
  return (
    <Tabs {...props}>
      <VStack gap="2" maxWidth="100%">
        <TabList accessibilityLabel="Forecast day">
          {days.map((day) => (
            <Tab key={day} value={day}>
              {day}
            </Tab>
          ))}
        </TabList>
        {days.map((day) => (
          <TabPanel key={day} tabId={day}>
            <Text color="secondary">{`The weather of ${day}`}</Text>
          </TabPanel>
        ))}
      </VStack>
    </Tabs>
  );
}

export function TabsSpecimens() {
  return (
    <Section title="Tabs">
      <Specimen name="Primary">
        <DayTabs />
      </Specimen>
      <Specimen name="Secondary">
        <DayTabs variant="secondary" defaultSelectedId="Tomorrow" />
      </Specimen>
      <Specimen name="Without motion">
        <DayTabs reduceMotion />
        <DayTabs reduceMotion variant="secondary" />
      </Specimen>
      <Specimen name="Scrollable, with icons, one disabled">
        <Tabs variant="secondary">
          <TabList scrollable accessibilityLabel="Layer">
            <Tab startIcon="Cloud">Clouds</Tab>
            <Tab startIcon="Wind">Wind</Tab>
            <Tab disabled>Snow</Tab>
            <Tab endIcon="ChevronDown">Temperature</Tab>
            <Tab>Air pressure</Tab>
          </TabList>
        </Tabs>
      </Specimen>
    </Section>
  );
}

function Dots({ count, isProminent = false }: { count: number; isProminent?: boolean }) {
  // Each Dots keeps its own page, so the three examples move independently. The page starts at 1
  // and then follows the page number reported by onPageChange.
  const [page, setPage] = useState(1);
  const { primary } = useTheme().colors.foreground;
  // The tint props and the rendered icon use the same pair of colours: the full foreground colour
  // for the current page and the same colour at 0.4 alpha for the others. Change them together, or
  // the two ways of drawing an indicator will no longer match. The icon is hidden from screen
  // readers, and the spoken text comes from getAccessibilityLabel, for example "Page 2 of 5".
  return (
    <PageControlView
      numberOfPages={count}
      currentPage={page}
      pageIndicatorTintColor={withAlpha(primary, 0.4)}
      currentPageIndicatorTintColor={primary}
      backgroundStyle={isProminent ? 'prominent' : 'automatic'}
      maxWidth={171}
      pageIndicatorImages={['location.fill']}
      renderIndicatorImage={(_, isCurrent) => (
        <Icon
          name="Location"
          variant="fill"
          size="xs"
          dangerouslySetSize={10}
          allowFontScaling={false}
          dangerouslySetColor={isCurrent ? primary : withAlpha(primary, 0.4)}
          aria-hidden
        />
      )}
      getAccessibilityLabel={(index, total) => `Page ${index} of ${total}`}
      accessibilityHint="Navigates to this page"
      onPageChange={(event) => setPage(event.page)}
    />
  );
}

export function PageControlSpecimens() {
  return (
    <Section title="Page dots">
      <Specimen name="Few pages, more than fit, over other content">
        <Dots count={5} />
        <Dots count={20} />
        <Dots count={3} isProminent />
      </Specimen>
    </Section>
  );
}

/**
 * The index matters: only the page at index 0 gets the scrolling row, and the second shows just
 * its name.
 */
const pages = ['A row of hours', 'The next page'];

export function NestedScrollSpecimens() {
  // The row lies inside a pager that also moves sideways, and NestedScrollableHost wraps it
  // because both want the same drag. The 12 boxes, numbered 0 to 11, are there to make the row
  // wider than a narrow page, since without overflow there would be nothing to scroll before the
  // page turns.
  return (
    <Section title="Nested scrolling">
      <Specimen name="The row scrolls to its end, then the page turns">
        <Box width="100%" height={160}>
          <PagerView onPageSelected={doNothing}>
            {pages.map((name, page) => (
              <Box key={name} flex="1">
                <Text color="secondary">{name}</Text>
                {page === 0 && (
                  <NestedScrollableHost>
                    <ScrollView horizontal showsHorizontalScrollIndicator={false} tabIndex={0} testID="hours">
                      <HStack gap="2">
                        {Array.from({ length: 12 }, (_, hour) => (
                          <Box key={hour} elevation={3} borderRadius="sm" spacing="4">
                            <Text>{hour}</Text>
                          </Box>
                        ))}
                      </HStack>
                    </ScrollView>
                  </NestedScrollableHost>
                )}
              </Box>
            ))}
          </PagerView>
        </Box>
      </Specimen>
    </Section>
  );
}

const doNothing = () => {};
const close: SheetHeaderAction = { kind: 'close', onPress: doNothing, accessibilityLabel: 'Close' };
const back: SheetHeaderAction = { kind: 'back', onPress: doNothing, accessibilityLabel: 'Back' };
const share: SheetHeaderAction = { kind: 'share', onPress: doNothing, accessibilityLabel: 'Share' };
/**
 * Shared with the sheets below. The disabled example spreads it into a new object, so this one
 * stays enabled.
 */
const confirm: SheetHeaderAction = { kind: 'confirm', onPress: doNothing, accessibilityLabel: 'Save' };

/**
 * The trailing space matters: SheetSpecimens repeats the text four times, and the space separates
 * the last sentence of one copy from the first of the next.
 */
const paragraph =
  'A ridge of high pressure holds over the coast until Friday. Mornings start with fog in the valleys, ' +
  'then the sun takes over. From Saturday on the wind turns west and brings the first showers. ';

/** Scrolls the content under the header, to show the blur. */
const scrollDown = (view: ScrollViewInstance | null) => view?.scrollTo({ y: 48, animated: false });

export function SheetSpecimens() {
  // An undefined backgroundColor stands for the blurred header, and its key falls back to "blur".
  // scrollDown is a ref callback declared at module level, so its identity is stable and React
  // calls it on mount and, with null, on unmount. An inline function would run again on every
  // render and jump back to 48.
  return (
    <Section title="Sheet">
      <Specimen name="Headers">
        <Box width="100%" backgroundColor="elevation-0">
          <SheetHeader left={back} title="Outlook" right={close} />
          <SheetHeader left={close} right={[share, { ...confirm, disabled: true }]} />
          <SheetHeader title="A title that is much too long for this header" right={close} />
        </Box>
      </Specimen>
      <Specimen name="Floating over content, with a blur and with a background">
        {([undefined, 'elevation-3'] as const).map((backgroundColor) => (
          <Sheet key={backgroundColor ?? 'blur'} backgroundColor="elevation-0" style={styles.sheet}>
            <Sheet.Header left={back} title="Outlook" right={confirm} backgroundColor={backgroundColor} />
            <Sheet.Content ref={scrollDown} contentContainerStyle={styles.sheetContent}>
              <Text>{paragraph.repeat(4)}</Text>
            </Sheet.Content>
          </Sheet>
        ))}
      </Specimen>
    </Section>
  );
}

export function ProgressiveBlurSpecimens() {
  // The blur comes after the text in the same box and fills it absolutely, so it is painted over
  // the text. Placed before it, the text would be drawn on top.
  return (
    <Section title="Progressive blur">
      <Specimen name="Strongest at the top, strongest at the bottom">
        {(['top', 'bottom'] as const).map((direction) => (
          <Box key={direction} flex="1" minWidth={140} height={160} overflow="hidden">
            <Text>{paragraph}</Text>
            <ProgressiveBlur direction={direction} style={StyleSheet.absoluteFill} />
          </Box>
        ))}
      </Specimen>
    </Section>
  );
}

/**
 * The fixed height of 240 with hidden overflow keeps each example sheet inside its card instead of
 * letting it grow with the repeated text.
 */
const styles = StyleSheet.create({
  menu: { margin: -16 },
  sheet: { width: '100%', height: 240, overflow: 'hidden' },
  sheetContent: { paddingHorizontal: 16 },
});
