import { POLLEN_KINDS } from '@/weather/pollen-kinds';
import { createStyles, VStack } from '@packages/design-system';
import { KindTab, type KindTabsProps } from './kind-tab';

/** The tabs stacked vertically, for large text. */
export const KindList = (props: KindTabsProps) => {
  const styles = useStyles();
  return (
    <VStack
      accessibilityRole="tablist"
      backgroundColor="elevation-0"
      borderColor="elevation-0"
      borderWidth="thin"
      borderRadius="xl"
      spacing="1"
    >
      {POLLEN_KINDS.map((kind) => (
        <KindTab
          key={kind}
          {...props}
          kind={kind}
          announcesLevel
          borderRadius="lg"
          style={kind === props.selectedKind && styles.selected}
        />
      ))}
    </VStack>
  );
};

const useStyles = createStyles((theme) => ({
  selected: { backgroundColor: theme.colors.spectrum['carbon-12'] },
}));
