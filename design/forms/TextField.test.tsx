import { render, screen } from '@testing-library/react-native';

import { TextField } from './TextField';

test('a multiline field says when its text is full, unless it shows a character count', () => {
  const full = { multiline: true, value: 'Full', maxLength: 4 };
  render(<TextField {...full} />);
  const notice = /You’ve reached the limit/;
  expect(screen.getByText(notice)).toBeOnTheScreen();

  for (const props of [{ ...full, showCount: true }, { ...full, maxLength: 5 }, { multiline: true }]) {
    screen.rerender(<TextField {...props} />);
    expect(screen.queryByText(notice)).toBeNull();
  }
});
