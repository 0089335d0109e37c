import { render, screen } from '@testing-library/react-native';

import { OvHero } from './OvHero';

// A phone throws on text outside a text element, which `text && …` would leave behind.
it('draws nothing for an optional text that is empty', () => {
  render(<OvHero eyebrow="Safety" title="Blocked people" body="" />);

  expect(screen.getAllByText(/^/).map(({ props }) => props.children)).toEqual(['SAFETY', 'Blocked people']);
});
