/*
 * Renders the form-control part of the gallery. The checkbox and switch sections are driven by
 * tables of name and props pairs: a row becomes one specimen, and its props are applied to the
 * same control in different starting states. Those controls start from default props and get no
 * handler from here. Only the radio group has its state in this code, handed to its radios through
 * a context.
 */
import { useState } from 'react';
import {
  Checkbox,
  type CheckboxProps,
  FormLabel,
  Radio,
  RadioGroupContext,
  Switch,
  type SwitchProps,
  VStack,
} from '..';
import { Section, Specimen } from './frame';

/**
 * A row is drawn checked, indeterminate and unchecked, so these 6 rows give 18 checkboxes. The
 * name is both caption and React key and must be unique.
 */
const checkboxes: [name: string, props: CheckboxProps][] = [
  ['Primary', {}],
  ['Secondary', { variant: 'secondary' }],
  ['With an error', { hasError: true, required: true }],
  ['Secondary with an error', { variant: 'secondary', hasError: true }],
  ['Disabled', { disabled: true }],
  ['Small, label first', { size: 'sm', labelPosition: 'end' }],
];

export function CheckboxSpecimens() {
  // The row's props are spread last, so a row could also replace the label or the starting state
  // written before them.
  return (
    <Section title="Checkbox">
      {checkboxes.map(([name, props]) => (
        <Specimen key={name} name={name}>
          <Checkbox label="Checked" defaultChecked {...props} />
          <Checkbox label="Some" defaultChecked="indeterminate" {...props} />
          <Checkbox label="Unchecked" {...props} />
        </Specimen>
      ))}
    </Section>
  );
}

/**
 * Entries are spread whole into Radio, so a field added here becomes a prop of the radio.
 */
const units = [
  { value: 'metric', label: 'Metric' },
  { value: 'imperial', label: 'Imperial' },
  { value: 'hybrid', label: 'Both' },
];

export function RadioSpecimens() {
  // Must equal the value of one entry in units, or no radio matches the group's value at first.
  // The radios of the second specimen sit outside the provider and rely on defaultChecked instead.
  const [value, setValue] = useState('metric');
  return (
    <Section title="Radio">
      <Specimen name="A group">
        <RadioGroupContext value={{ value, setValue }}>
          <VStack gap="4" role="radiogroup" aria-label="Units">
            {units.map((unit) => (
              <Radio key={unit.value} {...unit} />
            ))}
          </VStack>
        </RadioGroupContext>
      </Specimen>
      <Specimen name="Secondary, error, disabled">
        <Radio label="Secondary" variant="secondary" defaultChecked />
        <Radio label="Error" hasError defaultChecked />
        <Radio label="Error, open" hasError />
        <Radio label="Disabled" disabled defaultChecked />
        <Radio label="Small" size="sm" labelPosition="end" defaultChecked />
      </Specimen>
    </Section>
  );
}

/**
 * Each row is drawn twice, once starting on and once without a starting state, so 4 rows give 8
 * switches.
 */
const switches: [name: string, props: SwitchProps][] = [
  ['Plain', {}],
  ['With icons', { onIcon: 'Check', offIcon: 'Cross' }],
  ['Disabled', { disabled: true }],
  ['Label after it, required', { labelPosition: 'end', required: true }],
];

export function SwitchSpecimens() {
  return (
    <Section title="Switch">
      {switches.map(([name, props]) => (
        <Specimen key={name} name={name}>
          <Switch label="Rain alerts" defaultIsOn {...props} />
          <Switch label="Snow alerts" {...props} />
        </Specimen>
      ))}
    </Section>
  );
}

export function FormLabelSpecimens() {
  return (
    <Section title="FormLabel">
      <Specimen name="Plain, required, with an error">
        <FormLabel label="Name of the place" />
        <FormLabel label="Name of the place" required showRequiredAsterisk />
        <FormLabel label="Name of the place" required showRequiredAsterisk hasError color="alert" />
      </Specimen>
    </Section>
  );
}
