import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';

import { ChoiceField } from './ChoiceField';

jest.useFakeTimers();

const CITIES = 'Lisbon,Madrid,Miami,New York,Oslo,Paris,Porto,Quito,Rome,São Paulo,Seoul,Tokyo,Vienna'.split(
  ',',
);

function Cities() {
  const [value, setValue] = useState<string[]>(['Oslo']);
  const choices = CITIES.map((city) => ({ value: city, label: city }));
  return <ChoiceField multiple label="Cities" choices={choices} value={value} onChange={setValue} />;
}

it('searches a long list of choices, and lets the member add one and remove another', async () => {
  render(<Cities />);
  fireEvent.press(screen.getByLabelText('Cities: Oslo'));
  await act(() => jest.advanceTimersByTimeAsync(1000));

  fireEvent.changeText(screen.getByLabelText('Search'), 'sao p');
  expect(screen.getAllByRole('checkbox')).toHaveLength(1);
  fireEvent.press(screen.getByText('São Paulo'));
  fireEvent.changeText(screen.getByLabelText('Search'), 'oslo');
  fireEvent.press(screen.getByRole('checkbox', { checked: true }));

  fireEvent.press(screen.getByText('Done'));
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(screen.getByLabelText('Cities: São Paulo')).toBeOnTheScreen();
  expect(screen.queryByRole('checkbox')).toBeNull();
});
