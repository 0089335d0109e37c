import { fireEvent, render, screen } from '@testing-library/react-native';

import type { FollowingActivityItem } from '@/domain/following/activity/activityItem';

import { ActivityCard } from './ActivityCard';

test('pressing the name opens the profile, and pressing the rest of the line opens the event', () => {
  const item: FollowingActivityItem = {
    id: 'a',
    actorName: 'Ana',
    actorUserId: 'ana',
    action: 'going',
    targetName: 'Jazz Night',
    targetType: 'event',
    eventId: 'jazz',
    timeAgo: 'Just now',
  };
  const onOpen = jest.fn();
  render(<ActivityCard item={item} stories={[]} onOpen={onOpen} />);

  fireEvent.press(screen.getByText('Ana'));
  fireEvent.press(screen.getByText(/Jazz Night/));
  expect(onOpen.mock.calls).toEqual([[{ type: 'member', id: 'ana' }], [{ type: 'event', id: 'jazz' }]]);
});
