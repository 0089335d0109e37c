/*
 * Turns teams into follow suggestions from three sources: the member's saved teams, the
 * professional teams of a city, and the text of a single event. Every builder goes through
 * buildSuggestion, and the reason it sets matters later, because withFewLocalTeams tells local
 * teams from the member's own by reason alone. The first two builders drop followed teams
 * themselves. The event builder receives no followed keys, so its result can still contain such
 * teams.
 */
import { containsWholePhrase } from '@/core/text/words';
import { uniqueBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { slugOrganizerKey } from '@/domain/events/sources/organizers';
import { normalizeSearchText } from '@/domain/search/searchText';
import { listLocalProTeams } from '@/domain/sports/catalogs/localProTeams';
import { getNfl2026Team, type NamedTeam } from '@/domain/sports/catalogs/proTeams';
import { hasWorldCupSignal } from '@/domain/worldCup/tournament/relevance';
import { canonicalNationalTeamCode } from '@/domain/worldCup/tournament/teamCodes';
import { type WorldCupTeam, worldCupTeamMetadata2026 } from '@/domain/worldCup/tournament/teams';

import { SUGGESTION_REASONS } from './reasonText';
import { buildSuggestion, type SuggestedFollowItem } from './suggestion';

export type PreferredTeams = {
  nationalTeams: readonly NamedTeam[];
  clubTeams: readonly NamedTeam[];
  americanFootballFavoriteIds: readonly string[];
};

const NFL_TEAM_KEY_PREFIX = 'nfl:';
const MAX_TEAMS = 12;
const PLACES_PER_LOCAL_TEAM = 8;
/**
 * `localTeam` is a starting score that falls by one per position. From a base score of 100,
 * suggestTeamsOfEvent gives a home team 180, the member's own national team 155 and another
 * national team 110.
 */
const POINTS = { preferred: 60, localTeam: 120, homeTeam: 80, nationalTeam: 10, ownNationalTeam: 55 };

const HOME_VERSUS_AWAY = /^(.+?)\s+(?:vs?\.?|versus)\s/i;
const AWAY_AT_HOME = /\s@\s+(.+)$/;

export function buildPreferredTeamSuggestions(
  { nationalTeams, clubTeams, americanFootballFavoriteIds }: PreferredTeams,
  followedKeys: ReadonlySet<string>,
  cityKey: string | null,
): SuggestedFollowItem[] {
  // The prefix keeps NFL codes apart from national ones. Without it, the uniqueBy below would
  // treat "NO" for New Orleans and "NO" for Norway as one team. Ids that match no NFL team are
  // dropped.
  const nflTeams = americanFootballFavoriteIds
    .flatMap((id) => getNfl2026Team(id.trim()) ?? [])
    .map(({ code, label }) => ({ code: `${NFL_TEAM_KEY_PREFIX}${code}`, label }));

  // Followed teams are removed before the cut to MAX_TEAMS, so they don't use up places.
  return uniqueBy([...nationalTeams, ...clubTeams, ...nflTeams], ({ code }) => code)
    .map(({ code, label }) =>
      buildSuggestion('team', code, {
        displayName: label,
        reason: SUGGESTION_REASONS.yourTeam,
        score: POINTS.preferred,
        cityKey,
      }),
    )
    .filter(({ id }) => !followedKeys.has(id))
    .slice(0, MAX_TEAMS);
}

export function buildLocalProTeamSuggestions(
  cityKey: string | null,
  followedKeys: ReadonlySet<string>,
): SuggestedFollowItem[] {
  // With at most twelve teams, the scores run from 120 down to 109 and so preserve the catalog's
  // order.
  return listLocalProTeams(cityKey)
    .filter(({ subjectKey }) => !followedKeys.has(`team:${subjectKey}`))
    .slice(0, MAX_TEAMS)
    .map(({ label, subjectKey }, position) =>
      buildSuggestion('team', subjectKey, {
        displayName: label,
        reason: SUGGESTION_REASONS.localTeam,
        score: POINTS.localTeam - position,
        cityKey,
      }),
    );
}

/**
 * Keeps only a few teams of the city, because their high scores would push out other suggestions. Keeps none of them if
 * any of the member's own teams are suggested.
 */
export function withFewLocalTeams(
  items: readonly SuggestedFollowItem[],
  limit: number,
): SuggestedFollowItem[] {
  const withReason = (wanted: string) => items.filter(({ reason }) => reason === wanted);
  const localTeams = withReason(SUGGESTION_REASONS.localTeam);
  // Rounds down, so a limit of 20 leaves two places and a limit below 8 leaves none.
  const places =
    withReason(SUGGESTION_REASONS.yourTeam).length > 0 ? 0 : Math.floor(limit / PLACES_PER_LOCAL_TEAM);
  // The set compares objects by identity, which works because `localTeams` holds the very objects
  // of `items`. The remaining items keep their order.
  const left = new Set(localTeams.slice(places));
  return items.filter((item) => !left.has(item));
}

function detectTeamsFromEvent({ title, tags, category }: DiscoveryEvent): WorldCupTeam[] {
  // Outside sports and watch parties, an event needs a World Cup signal first. Otherwise a
  // country's name in the title of a food festival would suggest its team.
  if (category !== 'sports' && category !== 'watch_party' && !hasWorldCupSignal({ title, tags, category }))
    return [];

  const text = [title, ...tags].join(' ');
  const words = normalizeSearchText(text);
  // Strips the prefix, so that the tag "team:BR" is looked up as "BR".
  const tagCodes = tags.map((tag) => canonicalNationalTeamCode(tag.trim().replace(/^(team|country):/i, '')));
  return worldCupTeamMetadata2026.filter(
    ({ code, label, flagEmoji }) =>
      tagCodes.includes(code) ||
      containsWholePhrase(words, normalizeSearchText(label)) ||
      text.includes(flagEmoji),
  );
}

function localHomeTeamFromEvent({ title, category }: DiscoveryEvent): string | null {
  if (category !== 'sports') return null;
  // The home side comes first in "Rangers vs Bruins" but last in "Bruins @ Rangers". In "Bruins @
  // Rangers: Game 3", the cut at the colon below leaves "Rangers".
  const fixture = HOME_VERSUS_AWAY.exec(title.trim()) ?? AWAY_AT_HOME.exec(title.trim());
  const name = fixture?.[1]?.split(':')[0]?.trim() ?? '';
  return name.length >= 3 && name.length <= 80 ? name : null;
}

export function suggestTeamsOfEvent(
  event: DiscoveryEvent,
  baseScore: number,
  viewerTeamCodes: ReadonlySet<string>,
): SuggestedFollowItem[] {
  const { cityKey } = event;
  const ownCodes = [...viewerTeamCodes].map(canonicalNationalTeamCode);
  const detected = detectTeamsFromEvent(event);
  const nationalTeams = detected.map(({ code, label, flagEmoji }) => {
    const isOwn = ownCodes.includes(code);
    return buildSuggestion('team', code, {
      displayName: label,
      subtitle: flagEmoji,
      reason: isOwn ? SUGGESTION_REASONS.yourTeam : SUGGESTION_REASONS.suggested,
      score: baseScore + (isOwn ? POINTS.ownNationalTeam : POINTS.nationalTeam),
      cityKey,
    });
  });

  const home = localHomeTeamFromEvent(event);
  const isNational = ({ code, label }: WorldCupTeam) =>
    home !== null &&
    (normalizeSearchText(label) === normalizeSearchText(home) || code === canonicalNationalTeamCode(home));
  // A home side that was already detected as a national team must not be suggested again as a
  // local one.
  if (!home || detected.some(isNational)) return nationalTeams;

  const homeTeam = buildSuggestion('team', `local:${cityKey ?? 'city'}:${slugOrganizerKey(home)}`, {
    displayName: home,
    reason: SUGGESTION_REASONS.suggested,
    score: baseScore + POINTS.homeTeam,
    cityKey,
  });
  return [homeTeam, ...nationalTeams];
}
