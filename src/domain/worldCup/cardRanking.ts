import { t } from '@i18n/i18n';

import { trimToLowerCase } from '@/core/text/trim';
import { sortByDescending } from '@/core/values/lists';
import { readOneOf } from '@/core/values/read';
import { readEventCategory } from '@/domain/events/categories/fanEventPredicates';
import type { EventSocialSignal } from '@/domain/ranking/signals/socialSignals';
import {
  collectFanPassportInterestMatches,
  eventMatchesClubTeam,
  FAN_PASSPORT_EVENT_BOOST,
  resolveFanPassportInterestReason,
  textMatchesClubTeam,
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
import { scoreWorldCupCityRelevance } from './tournament/citySignals';
import { detectTeamCodesInText, detectTeamsInEvent } from './tournament/teamDetection';
import type { WorldCupCard } from './worldCupCard';

type TeamReason = Extract<
  DiscoveryRankingReason,
  'primary_team' | 'followed_team' | 'primary_club_team' | 'followed_club_team' | 'primary_team_group'
>;

/** Whatever matters most to a member comes first. */
const REASON_ORDER: readonly DiscoveryRankingReason[] = [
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

/** By the card's own team, its event, its words, or what the editors say of it. */
function listTeamCodesOfCard(card: WorldCupCard, row?: WorldCupHubCacheRow): string[] {
  const { title, subtitle, teamCode, event } = card;
  const named = [
    ...(event ? detectTeamsInEvent(event) : []),
    ...detectTeamCodesInText(`${title} ${subtitle}`),
  ];
  return [teamCode, row?.teamCode, ...named].flatMap((code) => code ?? []);
}

/** Which of the member's teams the card is about, the dearest first. */
function findTeamReason(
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

function getTeamPreferenceBoost(card: WorldCupCard, reason: TeamReason | null): number {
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

/** Why the card matters to this member. An official fan zone is for everyone, whoever it names. */
function resolveCardRankingReason(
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

/** A live card of a followed team goes ahead of one of the member's own team that is still to come. */
function urgencyOf(card: WorldCupCard): number {
  const place = REASON_ORDER.indexOf(card.rankingReason ?? 'global_trending');
  if (place === 0 && !isLive(card)) return 0.5;
  return place === 1 && isLive(card) ? 0.25 : place;
}

/** What concerns the member's teams comes first, then what suits their taste, then the rest. */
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

const PACKED_GOING = 50;
const PACKED_HERE = 4;
/** An official fan zone counts as much as some twenty people who are going. */
const WEIGHTS = { going: 1.2, hereNow: 4, official: 25, editors: 10, social: 2 };

interface HotSceneContext {
  hubCacheRows: readonly WorldCupHubCacheRow[];
  socialSignals: ReadonlyMap<string, EventSocialSignal>;
  cityKey: string | null;
  cityName: string | null;
}

/** The editors can declare a scene official or packed before its numbers say so. */
function resolveEnergyLabel(card: WorldCupCard, row: WorldCupHubCacheRow | undefined): string | undefined {
  const { goingCount = 0, hereNowCount = 0 } = card.event ?? {};
  const isPacked = goingCount >= PACKED_GOING || hereNowCount >= PACKED_HERE;
  const ownEnergy = card.isOfficialFanZone ? 'official' : isPacked && 'packed';
  const energy = readOneOf(trimToLowerCase(row?.energyLabel), ['official', 'packed']) ?? ownEnergy;
  return energy ? t(`worldCup.energy.${energy}`) : undefined;
}

/** The busiest scenes, the member's own teams first. The editors can push a scene, and word its reason. */
export function rankHotSceneCards(
  cards: readonly WorldCupCard[],
  preferences: WorldCupTeamPreferenceInput,
  { hubCacheRows, socialSignals, cityKey, cityName }: HotSceneContext,
): WorldCupCard[] {
  const rows = hubCacheRows.filter(({ section }) => section === 'hot_scene');
  const ranked = cards.map((card) => {
    const { event } = card;
    const row =
      rows.find(({ title }) => title && trimToLowerCase(title) === trimToLowerCase(card.title)) ??
      rows.find(({ eventId }) => eventId && card.route.type === 'event' && eventId === card.route.eventId);
    const relevance = event
      ? scoreWorldCupCityRelevance({
          textParts: [event.title, event.description],
          itemCity: event.venue.location.city,
          cityKey,
          cityName,
        })
      : 0;
    const heat =
      WEIGHTS.going * (event?.goingCount ?? 0) +
      WEIGHTS.hereNow * (event?.hereNowCount ?? 0) +
      (card.isOfficialFanZone ? WEIGHTS.official : 0) +
      WEIGHTS.editors * (row?.adminBoost ?? row?.score ?? 0) +
      WEIGHTS.social * (socialSignals.get(event?.id ?? '')?.signalScore ?? 0) +
      relevance;
    return {
      score: heat + getTeamPreferenceBoost(card, findTeamReason(card, preferences, row)),
      card: {
        ...card,
        energyLabel: resolveEnergyLabel(card, row),
        reasonText: row?.reason ?? undefined,
        rankingReason: resolveCardRankingReason(card, preferences),
        rank: row?.rank ?? undefined,
      } satisfies WorldCupCard,
    };
  });
  return sortByDescending(
    ranked,
    ({ card }) => -REASON_ORDER.indexOf(card.rankingReason),
    ({ score }) => score,
  ).map(({ card }, index) => ({ ...card, rank: card.rank ?? index + 1 }));
}
