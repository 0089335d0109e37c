import { render, screen } from '@testing-library/react-native';

import type { EntityEventPreview } from '@/domain/entities/entityEventPreview';

import { OrganizerEventShowcase } from './OrganizerEventShowcase';

const event: EntityEventPreview = {
  id: 'night',
  title: 'Long Night',
  startTime: '2030-06-01T20:00:00Z',
  endTime: null,
  venueName: null,
  cityName: null,
  timeZone: null,
  imageUrl: null,
  artistNames: [],
  goingCount: null,
  category: null,
};

test('the events name their organizer only under the default heading', () => {
  const showcase = { organizerName: 'Sunset Crew', events: [event], onSeeAll: jest.fn() };
  render(<OrganizerEventShowcase {...showcase} />);
  expect(screen.getByTestId('event-preview-card')).toHaveTextContent(/Presented by Sunset Crew/);

  screen.rerender(<OrganizerEventShowcase {...showcase} heading="Next events" />);
  expect(screen.getByTestId('event-preview-card')).not.toHaveTextContent(/Sunset Crew/);
});
