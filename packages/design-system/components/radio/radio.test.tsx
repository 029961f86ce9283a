/*
 * Covers the two ways a radio gets its state: by itself, where each press toggles it, and from a
 * group's context, where the shared value decides and a press can only select.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { Radio } from './radio';
import { RadioGroupContext } from './radio-group-context';

const radio = (name: string) => screen.getByRole('radio', { name });
const isChecked = (name: string) => radio(name).getAttribute('aria-checked') === 'true';

it('toggles when it is outside a group', () => {
  const onChange = vi.fn();
  render(<Radio label="Metric" onChange={onChange} />);
  fireEvent.click(radio('Metric'));
  fireEvent.click(radio('Metric'));
  expect(onChange.mock.calls).toEqual([[true], [false]]);
});

it('in a group, a press selects, and one on the selected radio does nothing', () => {
  const onChange = vi.fn();
  // The group's value lives in real state, so that a selection rerenders all three radios.
  const Group = () => {
    const [value, setValue] = useState('metric');
    return (
      <RadioGroupContext value={{ value, setValue }}>
        <Radio label="Metric" value="metric" onChange={onChange} />
        <Radio label="Imperial" value="imperial" onChange={onChange} />
        <Radio label="Both" value="both" disabled onChange={onChange} />
      </RadioGroupContext>
    );
  };
  render(<Group />);
  // Metric is already selected and Both is disabled, so only the first press on Imperial reports a
  // change; the second finds it checked.
  for (const name of ['Metric', 'Both', 'Imperial', 'Imperial']) fireEvent.click(radio(name));
  expect(onChange.mock.calls).toEqual([[true]]);
  expect(['Metric', 'Imperial', 'Both'].filter(isChecked)).toEqual(['Imperial']);
});
