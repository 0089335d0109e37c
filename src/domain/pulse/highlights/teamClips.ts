/*
 * Finds the clips that concern a national team and ranks them by how close they are to the given
 * teams. Team ids on a video settle the match; without them, the title and source label must name
 * the team. `selectTeamClips` scores each clip through that match, drops those with 0 and puts the
 * highest first.
 */
import { trimToNull } from '@/core/text/trim';
import { containsWholePhrase } from '@/core/text/words';
import { sortByDescending } from '@/core/values/lists';
import { normalizeSearchText } from '@/domain/search/searchText';
import { canonicalNationalTeamCode } from '@/domain/worldCup/tournament/teamCodes';
import {
  canonicalTeamCodeOf,
  getWorldCupTeamByCode,
  worldCupTeamMetadata2026,
} from '@/domain/worldCup/tournament/teams';

import type { PulseLiveClip } from '../clips/pulseLiveClip';

export type PulseHighlightTeamContext = {
  primaryTeamCode?: string | null;
  followedTeamCodes: readonly string[];
};

/**
 * Lower case only, so it must be tested on normalized text. The word boundaries keep `goal` from
 * matching `goalkeeper`.
 */
const FOOTBALL_WORDING =
  /\b(world cup|fifa|football|soccer|matchday|supporters?|watch party|fan zone|goal|vs)\b/;

/** The name of a country counts as its team only if the clip is about football. */
export function clipMatchesTeamKey(clip: PulseLiveClip, teamKey: string | null | undefined): boolean {
  const code = canonicalNationalTeamCode(teamKey);
  if (!code) return false;
  const { teamIds = [], matchId } = clip.youtube ?? {};
  // A video with team ids never reaches the text test, so a title that names another team doesn't
  // add a match.
  if (teamIds.length > 0) return teamIds.some((id) => canonicalTeamCodeOf(id) === code);

  const text = normalizeSearchText(`${clip.title} ${clip.sourceLabel}`);
  if (!FOOTBALL_WORDING.test(text) && !trimToNull(matchId)) return false;
  // A code without a usable label matches no text.
  const label = normalizeSearchText(getWorldCupTeamByCode(code)?.label);
  return label !== '' && containsWholePhrase(text, label);
}

function scoreTeamClip(
  clip: PulseLiveClip,
  { primaryTeamCode, followedTeamCodes }: PulseHighlightTeamContext,
): number {
  // The first hit wins, so a primary team that is also followed scores 3, not 2. Another followed
  // team gives 2, and any other tournament clip 1.
  if (clipMatchesTeamKey(clip, primaryTeamCode)) return 3;
  if (followedTeamCodes.some((code) => clipMatchesTeamKey(clip, code))) return 2;
  const isTournamentClip =
    trimToNull(clip.youtube?.matchId) !== null ||
    worldCupTeamMetadata2026.some(({ code }) => clipMatchesTeamKey(clip, code));
  return Number(isTournamentClip);
}

export function selectTeamClips(
  clips: readonly PulseLiveClip[],
  teams?: PulseHighlightTeamContext,
): PulseLiveClip[] {
  // No context gives an empty list, but a context without teams still returns tournament clips,
  // with score 1.
  if (!teams) return [];
  const scored = clips
    .map((clip) => ({ clip, score: scoreTeamClip(clip, teams) }))
    .filter(({ score }) => score > 0);
  return sortByDescending(scored, ({ score }) => score).map(({ clip }) => clip);
}
