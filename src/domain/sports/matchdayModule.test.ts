import { resolveUpcomingTeamMatchLabel } from '@/domain/notifications/suggestionFacts';
import { moveWorldCupMatches } from '@/domain/worldCup/tournament/matches';

import { buildMatchdayEngineState } from './matchdayModule';

/** Moves Mexico's first match to New Year's Eve in New York, when it is already next year in much of the world. */
const campaignMatches = moveWorldCupMatches(new Map([['wc2026-001', Date.parse('2027-01-01T03:00:00Z')]]));

test.each([
  ['2027-01-01T02:00:00Z', 'wc2026-001'],
  ['2027-01-01T05:00:00Z', 'wc2026-001'],
  ['2027-01-01T05:01:00Z', undefined],
])('at %s, Mexico’s next match is %s', (time, id) => {
  const now = new Date(time);
  const engine = buildMatchdayEngineState({
    teams: [{ code: 'MX', label: 'Mexico' }],
    campaignMatches,
    now,
  });
  expect(engine.nextUp?.id).toBe(id);
  const label = resolveUpcomingTeamMatchLabel('Mexico', campaignMatches, now);
  expect(label).toEqual(
    id ? expect.stringMatching(/^Mexico vs\. South Africa — (Thu, Dec 31|Fri, Jan 1)$/) : null,
  );
});
