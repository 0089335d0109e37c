/*
 * Checks how the surprise avoids repeating the previous pick, how it handles extreme random
 * values, and which events it refuses.
 */
import { randomUUID } from 'node:crypto';

import { buildEvent } from '@dev/testing/fixtures/events';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { buildUserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';

import { selectTonightSurpriseEvent } from './tonightSurprise';

const evening = { now: new Date('2026-07-08T16:00:00-04:00'), timeZone: 'America/New_York' };

/**
 * The new UUID serves as both ids, so the event can be opened. `hour` needs two digits, as it goes
 * straight into the timestamp.
 */
function at(title: string, hour: number, more: Partial<DiscoveryEvent> = {}) {
  const id = randomUUID();
  return buildEvent({
    id,
    backendEventId: id,
    title,
    category: 'music',
    startTime: `2026-07-08T${hour}:00:00-04:00`,
    endTime: undefined,
    ...more,
  });
}

const pick = (events: DiscoveryEvent[], options: object) =>
  selectTonightSurpriseEvent(events, buildUserDiscoveryWeights(), { ...evening, ...options })?.event.title;

test.each([0, 1, NaN])(
  'the second pick is the event that differs most from the first (random value: %d)',
  (draw) => {
    // The later "Jazz" is another time of the listing already seen. "Rock" shares the category of
    // the first pick, so "Tacos" is the sole finalist and the draw can't change the result.
    const first = at('Jazz', 19);
    const events = [first, at('Jazz', 22), at('Rock', 20), at('Tacos', 21, { category: 'food' })];
    expect(pick(events, { seenIds: new Set([first.id]), random: () => draw })).toBe('Tacos');
  },
);

test('the surprise is always an event tonight that can be opened, and that was neither dismissed nor offered before', () => {
  const [seen, dismissed] = [at('Jazz', 19), at('Rock', 20)];
  const local = at('Demo', 20, { id: 'demo', backendEventId: undefined });
  // Besides the seen and the dismissed event, the list holds another time of the seen one, one
  // without a backend id and one that starts exactly at `now`.
  const events = [seen, at('Jazz', 22), dismissed, local, at('Matinee', 16)];
  expect(
    pick(events, { seenIds: new Set([seen.id]), dismissedKeys: new Set([`event:${dismissed.id}`]) }),
  ).toBeUndefined();
});
