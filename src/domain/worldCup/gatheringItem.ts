/*
 * Defines the common item shape that events, places and country hubs share in the gathering lists,
 * along with the helpers that score, search and label such items. Team codes link most of the
 * helpers: they are compared with the user's preferences for the score and the summary, and looked
 * up as team names for search and chips. An unknown code doesn't fail; it only leaves out the
 * team's name.
 */
import { t } from '@i18n/i18n';

import { foldText } from '@/core/text/fold';
import { trimToLowerCase } from '@/core/text/trim';
import { currentDate } from '@/core/time/clock';
import { DAY_MS, HOUR_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { uniqueBy } from '@/core/values/lists';
import type { WatchPlace } from '@/domain/places/watchPlace';
import type { DiscoveryRankingReason } from '@/domain/ranking/taste/fanReasons';

import { splitTeamPreferenceCodes, type WorldCupTeamPreferenceInput } from './teamPreferences';
import { localizeTeamName } from './tournament/localizedTeamNames';
import { detectTeamCodesInText } from './tournament/teamDetection';
import { getWorldCupTeamByCode } from './tournament/teams';
import type { WorldCupCard } from './worldCupCard';

export type GatheringSourceType =
  | 'event'
  | 'watch_place'
  | 'team_bar'
  | 'fan_zone'
  | 'country_hub'
  | 'watch_party_candidate';

export interface GatheringItem {
  /** Combines the kind of source with its id, so that a list shows each source once. */
  id: string;
  sourceType: GatheringSourceType;
  title: string;
  subtitle: string;
  cityName?: string;
  teamCode?: string;
  rankingReason: DiscoveryRankingReason;
  isVerified: boolean;
  card: WorldCupCard;
}

export type GatheringChipTone = 'primary' | 'accent' | 'verified' | 'muted';
export interface GatheringChip {
  label: string;
  tone: GatheringChipTone;
}

export const WORLD_CUP_GATHERING_TABS = [
  'for_you',
  'my_teams',
  'nearby',
  'watch_parties',
  'team_bars',
  'fan_zones',
  'countries',
] as const;
export type WorldCupGatheringTab = (typeof WORLD_CUP_GATHERING_TABS)[number];

/**
 * Keys must be lower case, because `resolveTeamOfPlace` trims and lowercases a label before it
 * looks it up here.
 */
const COUNTRY_FAN_BAR_TEAM_CODES: ReadonlyMap<string, string> = new Map(
  Object.entries({
    spain: 'ES',
    brazil: 'BR',
    argentina: 'AR',
    england: 'GB-ENG',
    france: 'FR',
    germany: 'DE',
    portugal: 'PT',
    netherlands: 'NL',
    australia: 'AU',
    canada: 'CA',
    mexico: 'MX',
  }),
);
const MAX_CHIPS = 4;

/**
 * An explicit fan bar label wins over teams found in the text. A label that isn't in the map gives
 * `undefined` and is skipped, so a later label or the name and description can still supply the
 * team.
 */
export function resolveTeamOfPlace({
  name,
  spotDescription,
  placeLabels = [],
}: WatchPlace): string | undefined {
  const labelled = placeLabels
    .filter(({ label_type }) => label_type === 'country_fan_bar')
    .map(({ label_value }) => COUNTRY_FAN_BAR_TEAM_CODES.get(trimToLowerCase(label_value)));
  return labelled.find(Boolean) ?? detectTeamCodesInText([name, spotDescription].join(' '))[0];
}

/**
 * The team sets the base and the bonuses are added to it. A live event of a followed team that
 * began an hour ago gets 80 + 30 + 20 + 10 = 140, which puts it above a country hub of the primary
 * team with no event, at 100.
 */
export function scoreGatheringItemForYou(
  { teamCode, sourceType, isVerified, card }: GatheringItem,
  preferences: WorldCupTeamPreferenceInput,
  now = currentDate(),
): number {
  const { primary, followed } = splitTeamPreferenceCodes(preferences);
  const { event } = card;
  // A missing or unreadable start time becomes `NaN`. Both comparisons in the time window below
  // are then false, so the item gets no time bonus.
  const startsIn = (parseInstant(event?.startTime) ?? NaN) - now.getTime();

  let score = 10;
  if (teamCode && teamCode === primary) score = 100;
  else if (teamCode && followed.includes(teamCode)) score = 80;
  if (event?.status === 'live_now' || (event?.hereNowCount ?? 0) > 0) score += 30;
  if (sourceType === 'event') score += 20;
  if (sourceType === 'fan_zone' || (sourceType === 'team_bar' && isVerified)) score += 15;
  // The window runs from two hours after the start to 24 hours before it, with both ends included.
  if (startsIn >= -2 * HOUR_MS && startsIn <= DAY_MS) score += 10;
  return score;
}

/**
 * The search covers the team's code, its stored label and its localized name, so a user can find a
 * team by any of them. A blank query matches every item.
 */
export function searchGatheringItems(items: readonly GatheringItem[], query: string): GatheringItem[] {
  const wanted = foldText(query).trim();
  return items.filter(({ title, subtitle, cityName, teamCode = '' }) => {
    const team = getWorldCupTeamByCode(teamCode)?.label;
    return foldText(
      [title, subtitle, cityName, teamCode, team, localizeTeamName(team ?? '')].join(' '),
    ).includes(wanted);
  });
}

/**
 * `watch_party_candidate` has no label key of its own here and uses the `scene` one.
 */
export function formatGatheringSourceTypeLabel(type: GatheringSourceType): string {
  return t(`whereToWatch.gatheringLabels.${type === 'watch_party_candidate' ? 'scene' : type}`);
}

function formatReason(reason: DiscoveryRankingReason): string | null {
  switch (reason) {
    case 'primary_team':
    case 'followed_team':
    case 'primary_club_team':
    case 'followed_club_team':
      return t(`whereToWatch.gatheringLabels.${reason}`);
    case 'city_context':
    case 'nearby_real_event':
      return t('whereToWatch.gatheringLabels.nearby');
    // Other reasons, such as `global_trending`, produce no chip.
    default:
      return null;
  }
}

/**
 * The order of the array is the priority of the chips, since only the first `MAX_CHIPS` remain. If
 * all five have different labels, the `verified` chip is the one cut.
 */
export function buildGatheringItemChips(item: GatheringItem): GatheringChip[] {
  const { card, sourceType, isVerified, rankingReason } = item;
  const team = getWorldCupTeamByCode(item.teamCode ?? '');
  const energyTone = sourceType === 'fan_zone' && isVerified ? 'verified' : 'accent';
  const chips: { label: string | null | undefined; tone: GatheringChipTone }[] = [
    { label: card.energyLabel, tone: energyTone },
    { label: team && `${team.flagEmoji} ${localizeTeamName(team.label)}`, tone: 'primary' },
    { label: formatGatheringSourceTypeLabel(sourceType), tone: 'muted' },
    { label: formatReason(rankingReason), tone: 'accent' },
    { label: isVerified ? t('whereToWatch.gatheringLabels.verified') : null, tone: 'verified' },
  ];
  // Empty and repeated labels go before the cut, so they don't use up one of the four places.
  const filled = chips.flatMap(({ label, tone }) => (label ? [{ label, tone }] : []));
  return uniqueBy(filled, ({ label }) => label.toLowerCase()).slice(0, MAX_CHIPS);
}

/**
 * Returns null when no preferred code belongs to a known team. If only the primary code is
 * unknown, the summary uses the followed teams alone.
 */
export function formatGatheringTeamSummary(preferences: WorldCupTeamPreferenceInput): string | null {
  // An array of zero or one name lets `flatMap` skip unknown teams and lets destructuring give
  // `undefined` for the primary one.
  const name = (code: string | null) => {
    const team = getWorldCupTeamByCode(code ?? '');
    return team ? [`${team.flagEmoji} ${localizeTeamName(team.label)}`] : [];
  };
  const codes = splitTeamPreferenceCodes(preferences);
  const [primary] = name(codes.primary);
  const followed = codes.followed.flatMap(name).join(' · ');
  if (!primary) return followed ? t('worldCup.gathering.teamSummary.followedOnly', { followed }) : null;
  return followed
    ? t('worldCup.gathering.teamSummary.primaryAndFollowed', { primary, followed })
    : t('worldCup.gathering.teamSummary.primaryOnly', { primary });
}
