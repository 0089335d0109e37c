import type { ManagedEvent } from './managedEvent';
import { resolveManageEventPrimaryStatus } from './managePrimaryStatus';

const EVENT: ManagedEvent = {
  id: 'server_1',
  backendEventId: '1',
  title: 'Jazz night',
  category: 'music',
  vibeTags: [],
  imageUrl: '',
  venueName: '',
  city: '',
  startTime: '2030-07-04T20:00:00Z',
  status: 'scheduled',
  visibility: 'public',
};

test.each<[Partial<ManagedEvent>, string]>([
  [{}, 'published'],
  [{ trustBadge: 'user_event' }, 'published'],
  [{ trustBadge: 'verified_host' }, 'verified_host'],
  [{ rsvpCount: 25 }, 'community_confirmed'],
  [{ status: 'full' }, 'published'],
  [{ status: 'refused', trustBadge: 'pending_review' }, 'refused'],
  [{ status: 'draft', trustBadge: 'verified_host' }, 'draft'],
  [{ status: 'postponed', backendEventId: undefined }, 'postponed'],
])('the main status of an event with %j is "%s" for its owner', (facts, shown) => {
  const primary = resolveManageEventPrimaryStatus({ ...EVENT, ...facts });
  expect(primary.kind === 'trust' ? primary.badge : primary.status).toBe(shown);
});
