/*
 * Runs the map layers and the pulse overlay on the real seed lists, so a change to the seeds can
 * fail these tests.
 */
import { composeMapEvents, resolveModeLocalEventById } from './mapFoundation';
import { mockEvents } from './mockEvents';
import { getPulseModeOverlay } from './worldCupPulseSeeds';

test('invented events lead the demo map, and never join public ones', () => {
  // The prefix gives the public events ids of their own, so the comparison shows which list came
  // back.
  const publicFoundationEvents = mockEvents.map((event) => ({ ...event, id: `public_${event.id}` }));
  const map = { includeModeOverlay: true, worldCupEnabled: true, publicFoundationEvents };
  expect(composeMapEvents({ ...map, includeMockFoundation: false })).toEqual(publicFoundationEvents);

  const demo = composeMapEvents({ ...map, includeMockFoundation: true });
  expect(demo[0]?.source).toBe('world_cup_local');
  expect(demo.slice(-mockEvents.length)).toEqual(mockEvents);
});

test('every invented card, clip and activity opens an event', () => {
  const { cards, liveClips, rsvpActivities } = getPulseModeOverlay({ worldCupEnabled: true });
  // Without this check, an overlay with no cards could pass the next one with nothing to look up.
  expect(cards).not.toHaveLength(0);
  expect(
    [...cards, ...liveClips, ...rsvpActivities].filter(({ eventId }) => !resolveModeLocalEventById(eventId)),
  ).toEqual([]);
});
