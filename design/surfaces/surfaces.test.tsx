import { render, screen } from '@testing-library/react-native';

import { OvHero } from './OvHero';

// `text && …` returns '' for an empty text, and phones throw on any text outside a text element.
it('draws nothing for an empty optional text', () => {
  render(<OvHero eyebrow="Safety" title="Blocked people" body="" />);

  expect(screen.getAllByText(/^/).map(({ props }) => props.children)).toEqual(['SAFETY', 'Blocked people']);
});
