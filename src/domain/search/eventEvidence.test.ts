import { buildEvent } from '@dev/testing/fixtures/events';

import {
  buildSearchEventEvidence,
  buildSearchEventRsvpGate,
  resolveSearchDecisionRsvpAvailability,
} from './eventEvidence';

test.each<[Parameters<typeof buildEvent>[0], object | undefined]>([
  [
    { goingCount: 12, pulseScore: 40, pulseTier: 'hot' },
    { goingCount: 12, pulseTier: 'hot' },
  ],
  [{ pulseTier: 'hot' }, undefined],
  [{ goingCount: 12, source: 'world_cup_local' }, undefined],
  [{ goingCount: 12, id: 'local-1' }, undefined],
])('a result with %j shows only what the backend counted', (fields, evidence) => {
  expect(buildSearchEventEvidence(buildEvent({ title: 'Meetup', category: 'community', ...fields }))).toEqual(
    evidence,
  );
});

test.each([
  [{}, '2026-06-12T01:00:00Z', 'open'],
  [{}, '2026-06-12T03:00:00Z', 'closed'],
  [{ id: 'local-1' }, '2026-06-11T16:00:00Z', 'unavailable'],
])('RSVPs to a result with %j at %s are %s', (fields, time, availability) => {
  const event = buildEvent(fields);
  const result = { eventId: event.id, rsvpGate: buildSearchEventRsvpGate(event) };
  expect(resolveSearchDecisionRsvpAvailability(result, Date.parse(time))).toBe(availability);
});
