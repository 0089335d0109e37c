/*
 * Checks, through both steps of the relevance contract, which events count as part of the football
 * season.
 */
import { buildEvent } from '@dev/testing/fixtures/events';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { eventToNfl2026RelevanceInput, hasNfl2026Signal } from './relevance';

// The word "kickoff" is enough by itself, but not beside soccer; a game without any football word
// can still count through its source.
test.each<[string, Partial<DiscoveryEvent>, boolean]>([
  ['a kickoff party', { title: 'Sunday kickoff party' }, true],
  ['a soccer party', { title: 'Soccer watch party', description: 'Doors open before kickoff.' }, false],
  ['a game of the official schedule', { title: 'Dallas at New York', sourceName: 'ESPN NFL' }, true],
  ['a concert', { title: 'Odessa Gray Live' }, false],
])('%s with %j belongs to the football season: %s', (_, fields, belongs) => {
  expect(hasNfl2026Signal(eventToNfl2026RelevanceInput(buildEvent(fields)))).toBe(belongs);
});
