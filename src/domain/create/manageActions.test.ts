import { listManageActions } from './manageActions';
import type { ManagedEvent } from './managedEvent';

const event: ManagedEvent = {
  id: 'lanterns',
  backendEventId: '0e0e0e0e-0000-4000-8000-00000000000e',
  title: 'Lanterns',
  startTime: '2026-07-04T19:30:00Z',
  endTime: '2026-07-04T20:00:00Z',
  category: 'music',
  vibeTags: [],
  imageUrl: '',
  venueName: '',
  city: '',
  status: 'needs_review',
  visibility: 'public',
  isUserOwned: true,
};

test('a past event can’t be cancelled, even if it is full or still under review', () => {
  for (const status of ['needs_review', 'full', 'ended'] as const) {
    const offeredAt = (time: string) => listManageActions({ ...event, status }, new Date(time));
    expect(offeredAt('2026-07-04T21:00:00Z')).toEqual(['duplicate', 'hide', 'delete']);
    if (status !== 'ended') expect(offeredAt('2026-07-04T19:45:00Z')).toContain('cancel');
  }
});
