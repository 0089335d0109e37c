/*
 * Turns nearby events and cached hub rows into World Cup team cards, with the user's own teams
 * first. Event attendance drives both the order of teams without a preference and the venue that a
 * subtitle names. The builder sets a ranking reason and a backed flag on each card, and the browse
 * filter reads only those two fields, so cards must pass through the builder before they are
 * filtered.
 */
import { t } from '@i18n/i18n';

import { foldText } from '@/core/text/fold';
import { firstNonBlank } from '@/core/text/trim';
import { sortByDescending, unique } from '@/core/values/lists';
import { isWatchPartyEvent } from '@/domain/events/categories/fanEventPredicates';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { NYC_NJ_METRO_KEY } from '@/domain/geography/supportedCities';
import type { DiscoveryRankingReason } from '@/domain/ranking/taste/fanReasons';

import { teamSceneToWorldCupCard } from './buildCards';
import { isBackedHubRow, type WorldCupHubCacheRow } from './hubCacheRow';
import {
  resolvePrimaryTeamGroupCodes,
  splitTeamPreferenceCodes,
  type WorldCupTeamPreferenceInput,
} from './teamPreferences';
import { localizeTeamName } from './tournament/localizedTeamNames';
import { detectTeamsInEvent } from './tournament/teamDetection';
import { getWorldCupTeamByCode, type WorldCupTeam, worldCupTeamMetadata2026 } from './tournament/teams';
import type { WorldCupCard } from './worldCupCard';

export const COUNTRY_HUB_BROWSE_FILTERS = ['my_teams', 'nearby', 'all'] as const;
export type CountryHubBrowseFilter = (typeof COUNTRY_HUB_BROWSE_FILTERS)[number];

interface CountryHubInput {
  /** The events near `cityKey`. */
  events: readonly DiscoveryEvent[];
  hubCacheRows: readonly WorldCupHubCacheRow[];
  preferences: WorldCupTeamPreferenceInput;
  cityKey: string | null;
}

/**
 * The `my_teams` filter also keeps teams from the primary team's group. The element type admits
 * `undefined` so that `includes` accepts a card without a reason, which then matches nothing.
 */
const OWN_TEAM_REASONS: readonly (DiscoveryRankingReason | undefined)[] = [
  'primary_team',
  'followed_team',
  'primary_team_group',
];

/**
 * One person already there weighs as much as three who plan to go: 10 going and 4 there give 10 +
 * 3 * 4 = 22.
 */
export function getMatchHeat({ goingCount, hereNowCount = 0 }: DiscoveryEvent): number {
  return goingCount + 3 * hereNowCount;
}

/**
 * An empty list gives `undefined`, so callers need a fallback.
 */
export function pickHottestEvent(events: readonly DiscoveryEvent[]): DiscoveryEvent | undefined {
  return sortByDescending(events, getMatchHeat)[0];
}

/**
 * An event that names two teams adds its full heat to both, so a party with heat 22 adds 22 to
 * each side.
 */
function listTeamsByHeat(events: readonly DiscoveryEvent[]): string[] {
  const heat = new Map<string, number>();
  for (const event of events) {
    for (const code of detectTeamsInEvent(event)) heat.set(code, (heat.get(code) ?? 0) + getMatchHeat(event));
  }
  return sortByDescending(heat.entries(), ([, total]) => total).map(([code]) => code);
}

/**
 * The order relies on `unique` keeping the first copy of a code: own teams and their group,
 * featured rows, teams by heat, then the full team list by name.
 */
function orderTeams({ events, hubCacheRows, preferences }: CountryHubInput): WorldCupTeam[] {
  const { primary, followed, hasUserPrefs } = splitTeamPreferenceCodes(preferences);
  const byHeat = listTeamsByHeat(events);
  // Once the user has preferences, a featured team moves up only if an event in the list names it.
  const featured = hubCacheRows.flatMap(({ section, teamCode }) =>
    section === 'country_hub' && teamCode && (!hasUserPrefs || byHeat.includes(teamCode)) ? [teamCode] : [],
  );
  const byName = [...worldCupTeamMetadata2026].sort((a, b) => a.label.localeCompare(b.label));
  const own = [primary, ...followed, ...resolvePrimaryTeamGroupCodes(primary)];
  // A null `primary` and a code without a known team both become an empty array, which `flatMap`
  // drops.
  return unique([...own, ...featured, ...byHeat, ...byName.map(({ code }) => code)]).flatMap(
    (code) => (code && getWorldCupTeamByCode(code)) || [],
  );
}

/**
 * Events decide the wording first, then a backed row; a team with neither gets the `explore` text.
 */
function describeHub(
  team: WorldCupTeam,
  events: readonly DiscoveryEvent[],
  row: WorldCupHubCacheRow | undefined,
) {
  const spot = row && isBackedHubRow(row) ? firstNonBlank(row.subtitle, row.title) : null;
  // The hottest event's venue wins over the row's spot. `withTop` leaves out the suffix if the
  // text already contains that name.
  const top = firstNonBlank(pickHottestEvent(events)?.venue.name, spot);
  const withTop = (text: string) =>
    top && !text.includes(top) ? `${text} · ${t('worldCup.countryHub.top', { name: top })}` : text;

  if (events.length > 0) {
    const watchParties = events.filter((event) => isWatchPartyEvent(event)).length;
    const kind = watchParties > 0 ? 'watchParties' : 'supporterScenes';
    // With 5 events of which 2 are watch parties, the text counts 2; with no watch party it counts
    // all 5 as supporter scenes.
    return withTop(t(`worldCup.countryHub.${kind}`, { count: watchParties || events.length }));
  }
  if (!row || !isBackedHubRow(row))
    return t('worldCup.countryHub.explore', { team: localizeTeamName(team.label) });
  const verified = spot
    ? t('worldCup.countryHub.verifiedSpot', { name: spot })
    : t('worldCup.countryHub.verifiedHub');
  return withTop(row.reason ?? verified);
}

export function buildCountryHubCards(input: CountryHubInput): WorldCupCard[] {
  const { events, hubCacheRows, preferences, cityKey } = input;
  const { primary, followed } = splitTeamPreferenceCodes(preferences);
  const groupMates = resolvePrimaryTeamGroupCodes(primary);

  return orderTeams(input).flatMap((team) => {
    const ofTeam = events.filter((event) => detectTeamsInEvent(event).includes(team.code));
    const rows = hubCacheRows.filter((row) => row.section === 'country_hub' && row.teamCode === team.code);
    // Only the row with the highest score is used, and a null score counts as 0. A lower row can't
    // make the team backed.
    const row = sortByDescending(rows, ({ score }) => score ?? 0)[0];
    const isBacked = ofTeam.length > 0 || (row !== undefined && isBackedHubRow(row));

    const city =
      ofTeam.find((event) => event.cityKey)?.cityKey ?? row?.cityKey ?? cityKey ?? NYC_NJ_METRO_KEY;
    const card = teamSceneToWorldCupCard(team.code, city, ofTeam.length);
    if (!card) return [];

    // A team can meet several conditions, such as a followed team in the primary team's group, so
    // the strongest tie is tested first.
    const reasonOfTeam = (): DiscoveryRankingReason => {
      if (team.code === primary) return 'primary_team';
      if (followed.includes(team.code)) return 'followed_team';
      if (groupMates.includes(team.code)) return 'primary_team_group';
      return isBacked ? 'nearby_real_event' : 'global_trending';
    };
    return [{ ...card, subtitle: describeHub(team, ofTeam, row), isBacked, rankingReason: reasonOfTeam() }];
  });
}

export function filterCountryHubBrowseCards(
  cards: readonly WorldCupCard[],
  filter: CountryHubBrowseFilter,
): WorldCupCard[] {
  // This keeps the user's teams even when nothing backs them, whereas `nearby` below requires
  // backing.
  if (filter === 'my_teams') return cards.filter((card) => OWN_TEAM_REASONS.includes(card.rankingReason));
  return cards.filter((card) => filter === 'all' || card.isBacked);
}

export function defaultCountryHubBrowseFilter(
  preferences: WorldCupTeamPreferenceInput,
): CountryHubBrowseFilter {
  const { primary, followed } = splitTeamPreferenceCodes(preferences);
  return primary || followed.length > 0 ? 'my_teams' : 'all';
}

/**
 * A blank query matches every card, because every text includes the empty string.
 */
export function searchCountryHubBrowseCards(cards: readonly WorldCupCard[], query: string): WorldCupCard[] {
  const wanted = foldText(query).trim();
  return cards.filter(({ title, subtitle, cityName }) =>
    foldText([title, subtitle, cityName].join(' ')).includes(wanted),
  );
}
