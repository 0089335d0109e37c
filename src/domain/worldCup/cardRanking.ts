import { sortByDescending } from '@/core/values/lists';
import { readEventCategory } from '@/domain/events/categories/fanEventPredicates';
import { eventMatchesClubTeam, textMatchesClubTeam } from '@/domain/ranking/taste/clubTeamMatching';
import {
  collectFanPassportInterestMatches,
  FAN_PASSPORT_EVENT_BOOST,
  resolveFanPassportInterestReason,
} from '@/domain/ranking/taste/fanMatching';
import {
  type DiscoveryRankingReason,
  isClubReason,
  isNationalTeamReason,
} from '@/domain/ranking/taste/fanReasons';
import type { SceneDiscoveryTarget } from '@/domain/ranking/taste/sceneTarget';

import type { WorldCupHubCacheRow } from './hubCacheRow';
import {
  resolvePrimaryTeamGroupCodes,
  splitTeamPreferenceCodes,
  type WorldCupTeamPreferenceInput,
} from './teamPreferences';
import { detectTeamCodesInText, detectTeamsInEvent } from './tournament/teamDetection';
import type { WorldCupCard } from './worldCupCard';

type TeamReason = Extract<
  DiscoveryRankingReason,
  'primary_team' | 'followed_team' | 'primary_club_team' | 'followed_club_team' | 'primary_team_group'
>;

/** The most important reasons come first. */
export const REASON_ORDER: readonly DiscoveryRankingReason[] = [
  'primary_team',
  'followed_team',
  'primary_club_team',
  'followed_club_team',
  'primary_team_group',
  'supporter_group_match',
  'league_interest',
  'fan_intent_match',
  'venue_vibe_match',
  'language_preference',
  'culture_preference',
  'tribe_match',
  'city_context',
  'nearby_real_event',
  'global_trending',
];
const TEAM_BOOSTS: Record<TeamReason, number> = {
  primary_team: FAN_PASSPORT_EVENT_BOOST.primaryNational,
  followed_team: FAN_PASSPORT_EVENT_BOOST.followedNational,
  primary_club_team: FAN_PASSPORT_EVENT_BOOST.primaryClub,
  followed_club_team: FAN_PASSPORT_EVENT_BOOST.followedClub,
  primary_team_group: 8,
};
const FOLLOWED_LIVE_BOOST = 10;

const isLive = ({ event }: WorldCupCard) => event?.status === 'live_now';

function listTeamCodesOfCard(card: WorldCupCard, row?: WorldCupHubCacheRow): string[] {
  const { title, subtitle, teamCode, event } = card;
  const named = [
    ...(event ? detectTeamsInEvent(event) : []),
    ...detectTeamCodesInText(`${title} ${subtitle}`),
  ];
  return [teamCode, row?.teamCode, ...named].flatMap((code) => code ?? []);
}

export function findTeamReason(
  card: WorldCupCard,
  preferences: WorldCupTeamPreferenceInput,
  row?: WorldCupHubCacheRow,
): TeamReason | null {
  const { primary, followed, primaryClub, followedClubs } = splitTeamPreferenceCodes(preferences);
  const { title, subtitle, event } = card;
  const codes = listTeamCodesOfCard(card, row);
  const isAboutClub = (club: string) =>
    textMatchesClubTeam(`${title} ${subtitle}`, club) ||
    (event !== undefined && eventMatchesClubTeam(event, club));

  if (primary && codes.includes(primary)) return 'primary_team';
  if (followed.some((code) => codes.includes(code))) return 'followed_team';
  if (primaryClub && isAboutClub(primaryClub)) return 'primary_club_team';
  if (followedClubs.some(isAboutClub)) return 'followed_club_team';
  if (resolvePrimaryTeamGroupCodes(primary).some((code) => codes.includes(code))) return 'primary_team_group';
  return null;
}

export function getTeamPreferenceBoost(card: WorldCupCard, reason: TeamReason | null): number {
  if (!reason) return 0;
  return TEAM_BOOSTS[reason] + (reason === 'followed_team' && isLive(card) ? FOLLOWED_LIVE_BOOST : 0);
}

function cardToDiscoveryTarget({
  title,
  subtitle,
  type,
  cityKey,
  cityName,
  event,
}: WorldCupCard): SceneDiscoveryTarget {
  return {
    title,
    description: subtitle,
    tags: event?.tags,
    category: event && readEventCategory(event),
    venueName: event?.venue.name,
    isVerified: event?.venue.verified,
    venueType: event?.venue.type ?? (type === 'watch_place' ? type : undefined),
    cityName: cityName ?? event?.venue.location.city,
    cityKey: cityKey ?? event?.cityKey,
    event,
  };
}

const isTeamReason = (reason: DiscoveryRankingReason) => isNationalTeamReason(reason) || isClubReason(reason);

/** An official fan zone is for everyone, even if it names a team. */
export function resolveCardRankingReason(
  card: WorldCupCard,
  preferences: WorldCupTeamPreferenceInput,
): DiscoveryRankingReason {
  if (card.isOfficialFanZone) return 'global_trending';
  const ofTeam = findTeamReason(card, preferences);
  if (ofTeam) return ofTeam;

  const { interestProfile } = preferences;
  if (interestProfile) {
    const target = cardToDiscoveryTarget(card);
    if (!splitTeamPreferenceCodes(preferences).hasUserPrefs)
      return resolveFanPassportInterestReason(target, interestProfile);
    const interest = collectFanPassportInterestMatches(target, interestProfile).find(
      ({ reason }) => !isTeamReason(reason),
    );
    if (interest) return interest.reason;
  }
  const isReal = card.event !== undefined || ['watch_place', 'event', 'team_scene'].includes(card.type);
  return isReal ? 'nearby_real_event' : 'global_trending';
}

/** Puts a live card of a followed team before a card of the primary team that isn't live yet. */
function urgencyOf(card: WorldCupCard): number {
  const place = REASON_ORDER.indexOf(card.rankingReason ?? 'global_trending');
  if (place === 0 && !isLive(card)) return 0.5;
  return place === 1 && isLive(card) ? 0.25 : place;
}

export function sortWorldCupCardsByTeamPreference(
  cards: readonly WorldCupCard[],
  preferences: WorldCupTeamPreferenceInput,
): WorldCupCard[] {
  return sortByDescending(
    cards.map((card) => ({ ...card, rankingReason: resolveCardRankingReason(card, preferences) })),
    (card) => -urgencyOf(card),
    (card) => getTeamPreferenceBoost(card, findTeamReason(card, preferences)),
    (card) => card.pulseScore ?? 0,
  );
}
