import { fireEvent, render, screen } from '@testing-library/react-native';

import { ChipGroup } from './ChipGroup';

const CHOICES = [
  { value: 'jazz', label: 'Jazz', tag: 1 },
  { value: 'salsa', label: 'Salsa', count: 3 },
  { value: 'techno', label: 'Techno', disabled: true },
];

it('draws radios for a single choice and checkboxes for several, and passes the whole pressed item to onToggle', () => {
  const choose = jest.fn();
  const { rerender } = render(<ChipGroup choices={CHOICES} value="salsa" onChange={choose} />);
  expect(screen.getByRole('radio', { name: 'Salsa 3' })).toBeChecked();

  rerender(<ChipGroup choices={CHOICES} values={['salsa', 'techno']} onToggle={choose} />);
  expect(screen.getByRole('checkbox', { name: 'Techno' })).toBeChecked();
  for (const name of ['Techno', 'Jazz']) fireEvent.press(screen.getByRole('checkbox', { name }));
  expect(choose.mock.calls).toEqual([['jazz', CHOICES[0]]]);
});
