import { render, screen } from '@testing-library/react-native';

import { MapPlaceSocialSection } from './MapPlaceSocialSection';

const social = {
  friendsGoing: [],
  friendsFollowingPlace: [],
  totalGoingCount: 0,
  recentPublicActivity: ['Packed terrace', 'Quiz night'],
};

test('shows a place’s latest activity without friends, but nothing that the pulse section shows', () => {
  render(<MapPlaceSocialSection social={social} pulseLines={['Quiz night']} />);
  expect(screen.getByTestId('map-place-recent-activity')).toHaveTextContent('Packed terrace');

  screen.rerender(<MapPlaceSocialSection social={social} pulseLines={social.recentPublicActivity} />);
  expect(screen.toJSON()).toBeNull();
});
