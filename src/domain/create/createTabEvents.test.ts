/*
 * Checks, against a fixed time, which group an event goes to, which events are left out and how
 * each group is ordered. The group that opens first is then worked out from the same result.
 */
import { bucketCreateTabEvents, resolveInitialCreateTabEventBucket } from './createTabEvents';
import type { ManagedEvent } from './managedEvent';

const NOW = new Date('2026-07-04T20:00:00Z');

/**
 * The title doubles as the id. `fields` comes last, so a case can replace any default of this
 * scheduled event, which the member owns.
 */
function event(title: string, startTime: string, fields: Partial<ManagedEvent> = {}): ManagedEvent {
  return {
    id: title,
    title,
    startTime,
    category: 'music',
    vibeTags: [],
    imageUrl: '',
    venueName: '',
    city: '',
    status: 'scheduled',
    visibility: 'public',
    isUserOwned: true,
    ...fields,
  };
}

test('the create tab groups a member’s events into upcoming, drafts and past, and opens the first group with events', () => {
  // Two events show that a status outweighs the start time: 'unanswered' began three days before
  // `NOW` but is upcoming, and 'called off' begins four days after it but is past.
  const buckets = bucketCreateTabEvents(
    [
      event('later', '2026-07-09T20:00:00Z'),
      event('soon', '2026-07-05T20:00:00Z', { isUserOwned: false, isHostedOnly: true }),
      event('unanswered', '2026-07-01T20:00:00Z', { status: 'needs_review' }),
      event('draft', '2026-07-01T20:00:00Z', { status: 'draft' }),
      event('long ago', '2026-05-01T20:00:00Z'),
      event('called off', '2026-07-08T20:00:00Z', { status: 'cancelled' }),
      event('hidden', '2026-07-08T20:00:00Z', { status: 'hidden' }),
      event('somebody else’s', '2026-07-08T20:00:00Z', { isUserOwned: false }),
    ],
    NOW,
  );
  const titles = Object.entries(buckets).map(([bucket, events]) => [
    bucket,
    events.map(({ title }) => title),
  ]);
  expect(Object.fromEntries(titles)).toEqual({
    upcoming: ['unanswered', 'soon', 'later'],
    drafts: ['draft'],
    past: ['called off', 'long ago'],
  });
  expect(resolveInitialCreateTabEventBucket({ ...buckets, upcoming: [] })).toBe('drafts');
});
