import { render, screen } from '@testing-library/react-native';

import { MapPlaceSocialSection } from './MapPlaceSocialSection';

const social = {
  friendsGoing: [],
  friendsFollowingPlace: [],
  totalGoingCount: 0,
  recentPublicActivity: ['Packed terrace', 'Quiz night'],
};

test('shows a place’s latest activity even without friends, but no line that the pulse section already shows', () => {
  render(<MapPlaceSocialSection social={social} pulseLines={['Quiz night']} />);
  expect(screen.getByTestId('map-place-recent-activity')).toHaveTextContent('Packed terrace');

  screen.rerender(<MapPlaceSocialSection social={social} pulseLines={social.recentPublicActivity} />);
  expect(screen.toJSON()).toBeNull();
});
