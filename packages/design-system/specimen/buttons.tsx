/*
 * Renders the button part of the component gallery: one section for Button and one for IconButton.
 * Both functions take no props and hold no state. They map fixed lists of variants and sizes to
 * live components, then add hand-written cases for loading, disabled and long-label states. None
 * of the buttons gets a press handler, so pressing one changes nothing in the gallery.
 */
import { Button, type ButtonProps, IconButton, type IconButtonProps } from '..';
import { Section, Specimen } from './frame';

/**
 * Checked against the type of Button's variant prop without being widened to it. Nothing reports a
 * variant that exists there but is absent here, so extend the list by hand. Each string is also
 * the React key and the visible label, so keep them unique.
 */
const variants = [
  'primary',
  'secondary',
  'tertiary',
  'brand',
  'brand-tertiary',
  'info',
  'info-tertiary',
  'contrast-low',
  'contrast-medium',
  'alert',
  'positive',
  'positive-secondary',
  'positive-tertiary',
  'warning',
  'warning-secondary',
  'warning-tertiary',
] satisfies ButtonProps['variant'][];

export function ButtonSpecimens() {
  return (
    <Section title="Button">
      <Specimen name="Variants">
        {variants.map((variant) => (
          <Button key={variant} variant={variant}>
            {variant}
          </Button>
        ))}
      </Specimen>
      <Specimen name="Sizes, with icons">
        {(['xs', 'sm', 'md', 'lg'] as const).map((size) => (
          <Button key={size} size={size} variant="secondary" startIcon="Refresh" endIcon="ChevronDown">
            {`Size ${size}`}
          </Button>
        ))}
      </Specimen>
      <Specimen name="Loading, disabled">
        <Button variant="brand" loading accessibilityLabel="Save">
          Save
        </Button>
        <Button variant="brand" disabled startIcon="Check">
          Save
        </Button>
        <Button variant="secondary" disabled>
          Save
        </Button>
      </Specimen>
      <Specimen name="A long label">
        <Button variant="info" startIcon="Location" maxWidth="100%">
          Allow access to the location of this device
        </Button>
      </Specimen>
    </Section>
  );
}

/**
 * The intersection makes accessibilityLabel a required string, so an entry without one does not
 * compile. The icon name is the React key, so an icon can appear only once in this list.
 */
const iconButtons: (Pick<IconButtonProps, 'name' | 'variant'> & { accessibilityLabel: string })[] = [
  { name: 'Cross', variant: 'info', accessibilityLabel: 'Close' },
  { name: 'Check', variant: 'brand', accessibilityLabel: 'Confirm' },
  { name: 'Minus', variant: 'alert', accessibilityLabel: 'Remove' },
  { name: 'MagnifyingGlass', variant: 'tertiary', accessibilityLabel: 'Search' },
  { name: 'Location', variant: 'contrast-medium', accessibilityLabel: 'Locate' },
  { name: 'Upload', variant: 'primary', accessibilityLabel: 'Share' },
];

export function IconButtonSpecimens() {
  // Entries are spread after size="lg", but their type admits no size, so the variants row keeps
  // one size throughout.
  return (
    <Section title="IconButton">
      <Specimen name="Variants">
        {iconButtons.map((button) => (
          <IconButton key={button.name} size="lg" {...button} />
        ))}
      </Specimen>
      <Specimen name="Sizes">
        {(['xs', 'sm', 'md', 'lg', 'xl'] as const).map((size) => (
          <IconButton
            key={size}
            name="Cross"
            variant="info"
            size={size}
            accessibilityLabel={`Close, ${size}`}
          />
        ))}
      </Specimen>
      <Specimen name="Loading, disabled, in a colour of its own">
        <IconButton name="Check" variant="brand" size="lg" loading accessibilityLabel="Saving" />
        <IconButton name="Check" variant="brand" size="lg" disabled accessibilityLabel="Save" />
        <IconButton name="Bell" variant="info" size="lg" iconColor="warning" accessibilityLabel="Notify" />
      </Specimen>
    </Section>
  );
}
