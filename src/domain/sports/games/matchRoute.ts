import type { MaybeText } from '@/core/text/maybeText';
import { trimToEmpty } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';

import type { MajorEvent, MajorEventFixture } from '../majorEvents/majorEvent';
import { MAJOR_EVENTS } from '../majorEvents/registry';

export type MatchRoute =
  | { kind: 'sports_game'; gameId: string }
  | { kind: 'world_cup' | 'super_bowl'; matchId: string }
  | { kind: 'major_event_fixture'; config: MajorEvent; match: MajorEventFixture }
  | { kind: 'unknown' };

const WORLD_CUP_ID = /^wc2026-\d+$/;
const SUPER_BOWL_ID = /^sb-[a-z]+-\d{3}$/;

const FIXTURE_LEAGUE_KEYS = new Map([
  ['nfl_2026', ['nfl']],
  ['baseball_2026', ['mlb']],
  ['basketball_2026', ['nba', 'wnba']],
  ['hockey_2026', ['nhl']],
]);

/** The id of a professional league's game is the UUID of its row. */
export function isSportsGameId(id: MaybeText): boolean {
  return isUuid(trimToEmpty(id));
}

export function getMajorEventFixtureLeagueKeys({ id }: Pick<MajorEvent, 'id'>): readonly string[] {
  return FIXTURE_LEAGUE_KEYS.get(id) ?? [];
}

export function getMajorEventFixtureLeagueKey(event: Pick<MajorEvent, 'id'>): string | null {
  return getMajorEventFixtureLeagueKeys(event)[0] ?? null;
}

export function resolveMajorEventMatch({ matches }: MajorEvent, id: MaybeText): MajorEventFixture | null {
  const matchId = trimToEmpty(id);
  return matchId && matches.idPattern.test(matchId) ? matches.getMatchById(matchId) : null;
}

export function resolveMatchRoute(id: MaybeText): MatchRoute {
  const matchId = trimToEmpty(id);
  if (isSportsGameId(matchId)) return { kind: 'sports_game', gameId: matchId.toLowerCase() };
  if (WORLD_CUP_ID.test(matchId)) return { kind: 'world_cup', matchId };
  if (SUPER_BOWL_ID.test(matchId)) return { kind: 'super_bowl', matchId };
  for (const config of MAJOR_EVENTS) {
    const match = resolveMajorEventMatch(config, matchId);
    if (match) return { kind: 'major_event_fixture', config, match };
  }
  return { kind: 'unknown' };
}
