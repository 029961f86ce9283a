import { logConditionChartOptionTap } from '@/analytics';
import { Button } from '@packages/design-system';
import type { ConditionDetailType } from '../../condition-types';
import { ConditionMenu, type ConditionMenuProps } from '../condition-menu';

type ChartOptionMenuProps<Option extends string> = Omit<ConditionMenuProps<Option>, 'trigger' | 'align'> & {
  condition: ConditionDetailType;
  /** The short name of the current option, on the button. */
  title: string;
  accessibilityLabel: string;
  accessibilityHint: string;
};

/** The menu that switches what a chart shows. Picking the current option neither logs nor calls `onSelect`. */
export function ChartOptionMenu<Option extends string>({
  condition,
  title,
  accessibilityLabel,
  accessibilityHint,
  onSelect,
  ...menuProps
}: ChartOptionMenuProps<Option>) {
  function select(option: Option) {
    if (option === menuProps.selected) return;
    logConditionChartOptionTap(condition, option);
    onSelect(option);
  }
  return (
    <ConditionMenu
      {...menuProps}
      align="end"
      onSelect={select}
      trigger={
        <Button
          size="xs"
          variant="contrast-low"
          endIcon="ChevronDown"
          maxWidth="100%"
          accessibilityLabel={accessibilityLabel}
          accessibilityHint={accessibilityHint}
        >
          {title}
        </Button>
      }
    />
  );
}
