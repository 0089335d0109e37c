/*
 * Decides which notifications fit the member's settings and in what order they come. Filtering
 * goes through the World Cup switch, the team alerts and then the trip, and the unread count is
 * taken from that same filtered list. Ranking is a separate chain that reorders by scene interest,
 * World Cup relevance and travel city, each step working on the result of the one before. Results
 * depend on the arguments alone, and a step whose mode is off hands its input on unchanged.
 */
import { trimToUndefined } from '@/core/text/trim';
import { containsAny } from '@/core/text/words';
import { parseInstant } from '@/core/time/instants';
import { sortByDescending } from '@/core/values/lists';
import { readString } from '@/core/values/read';
import { matchesPulseNearbyCity } from '@/domain/pulse/nearbyCity';
import type { SceneInterestProfile } from '@/domain/ranking/taste/sceneInterestProfile';
import { rankNotificationsBySceneInterest } from '@/domain/ranking/taste/sceneMatching';
import {
  filterNotificationsByFanPassportTeamAlerts,
  rankNotificationsByFanPassportTeams,
} from '@/domain/ranking/taste/teamNotifications';
import type { FanPassportRankingInput } from '@/domain/sports/preferences/resolveTeamPreferences';
import { scoreWorldCupCityRelevance } from '@/domain/worldCup/tournament/citySignals';

import { countPersonalUnreadNotifications } from './notificationFilters';
import type { NotificationItem } from './notificationItem';
import { readNotificationKey } from './notificationMetadata';

type TravelNotificationContext = {
  travelModeEnabled: boolean;
  travelCity?: string;
  travelCityKey?: string;
  travelCityAlertsEnabled: boolean;
  travelCityOnlyMode: boolean;
};

export type NotificationPreferenceContext = TravelNotificationContext & {
  worldCupMatchAlertsEnabled: boolean;
  fanPassportRanking?: FanPassportRankingInput;
};

export type NotificationRankingContext = NotificationPreferenceContext & {
  worldCupModeEnabled: boolean;
  cityKey?: string | null;
  cityName?: string | null;
  sceneInterest?: SceneInterestProfile;
};

/**
 * Keep these in lower case, because the text is lower-cased before the comparison.
 */
const WORLD_CUP_PHRASES = [
  'world cup',
  'watch party',
  'matchday',
  'fan zone',
  'usa vs',
  'vs mexico',
  'brazil watch',
];

const TRAVEL_EXEMPT_TYPES = [
  'invite',
  'verification',
  'system',
  'dm_message',
  'app_update',
  'product_update',
  'new_feature',
  'following_activity',
];
const TRAVEL_EXEMPT_PIPELINES = ['badge_earned', 'new_follower', 'comment_reply', 'comment_reaction'];

/**
 * An unreadable date counts as 0, the start of 1970, so such an item sorts as very old instead of
 * breaking the comparison.
 */
const timeOf = ({ createdAt }: NotificationItem) => parseInstant(createdAt) ?? 0;

export function isWorldCupNotification({ title, body, contextLine, entity }: NotificationItem): boolean {
  // Missing fields become empty strings in the join. The title "USA vs Canada" turns into "usa vs
  // canada" and matches "usa vs".
  return containsAny([title, body, contextLine, entity?.name].join(' ').toLowerCase(), WORLD_CUP_PHRASES);
}

/** These notifications are personal or about the app. So they are shown wherever the member is. */
export function isTravelDestinationFilterExempt({ type, metadata }: NotificationItem): boolean {
  // One passing test is enough. The flag must be the boolean true; a string "true" does not count.
  return (
    TRAVEL_EXEMPT_TYPES.includes(type) ||
    metadata?.is_personal === true ||
    TRAVEL_EXEMPT_PIPELINES.includes(readString(metadata?.pipeline_type) ?? '') ||
    (readNotificationKey(metadata)?.startsWith('badge_earned:') ?? false)
  );
}

export function notificationMatchesTravelDestination(
  { metadata }: NotificationItem,
  { travelCity, travelCityKey }: TravelNotificationContext,
): boolean {
  return matchesPulseNearbyCity(
    { city: readString(metadata?.city) ?? '', cityKey: readString(metadata?.city_key) },
    { cityName: travelCity, backendCityKey: travelCityKey },
  );
}

const hasDestination = ({ travelCity, travelCityKey }: TravelNotificationContext) =>
  trimToUndefined(travelCity) !== undefined || trimToUndefined(travelCityKey) !== undefined;

/**
 * Travel mode off changes nothing. Alerts off hides the destination's items, and this is decided
 * before city-only mode, which then has no effect. City-only mode narrows the list only if a
 * destination is set.
 */
export function filterNotificationsByTravelPreference(
  items: NotificationItem[],
  travel: TravelNotificationContext,
): NotificationItem[] {
  const isThere = (item: NotificationItem) => notificationMatchesTravelDestination(item, travel);
  if (!travel.travelModeEnabled) return items;
  // Exempt items stay even if they carry the travel city, so an invitation there is still shown.
  if (!travel.travelCityAlertsEnabled)
    return items.filter((item) => isTravelDestinationFilterExempt(item) || !isThere(item));
  if (!travel.travelCityOnlyMode || !hasDestination(travel)) return items;

  // World Cup items survive city-only mode wherever they take place; their own switch is applied
  // earlier, by the caller below.
  const kept = items.filter(
    (item) => isTravelDestinationFilterExempt(item) || isThere(item) || isWorldCupNotification(item),
  );
  // City-only mode never empties the inbox: if none of five items qualifies, all five come back.
  return kept.length > 0 ? kept : items;
}

/** Keeps the items that match the member's settings, teams and trip. The inbox lists and counts only these. */
export function filterNotificationsForPersonalUnreadAuthority(
  items: NotificationItem[],
  context: NotificationPreferenceContext,
): NotificationItem[] {
  const { worldCupMatchAlertsEnabled, fanPassportRanking } = context;
  const wanted = worldCupMatchAlertsEnabled ? items : items.filter((item) => !isWorldCupNotification(item));
  // The travel step must stay last. When it falls back to its whole input, that input holds only
  // items that already passed the World Cup and team steps.
  return filterNotificationsByTravelPreference(
    fanPassportRanking ? filterNotificationsByFanPassportTeamAlerts(wanted, fanPassportRanking) : wanted,
    context,
  );
}

export function countPersonalUnreadFromAuthority(
  items: NotificationItem[],
  context: NotificationPreferenceContext,
): number {
  return countPersonalUnreadNotifications(filterNotificationsForPersonalUnreadAuthority(items, context));
}

export function rankNotificationsForWorldCupMode(
  items: NotificationItem[],
  {
    worldCupModeEnabled,
    worldCupMatchAlertsEnabled,
    fanPassportRanking,
    ...city
  }: NotificationRankingContext,
): NotificationItem[] {
  // Both switches are needed: with match alerts off, the mode alone does not reorder anything.
  if (!worldCupModeEnabled || !worldCupMatchAlertsEnabled) return items;

  const relevance = (item: NotificationItem) => {
    // Other items get a fixed -1 and are not scored against the city.
    if (!isWorldCupNotification(item)) return -1;
    const { title, body, contextLine, entity, metadata } = item;
    const [itemCity, venue] = [readString(metadata?.city), readString(metadata?.venue)];
    const textParts = [title, body, contextLine, entity?.name, itemCity, venue];
    return scoreWorldCupCityRelevance({
      textParts,
      itemCity,
      cityKey: city.cityKey,
      cityName: city.cityName,
    });
  };
  // The team order is only the starting order; the sort below then applies relevance first and
  // time second.
  const byTeam = fanPassportRanking ? rankNotificationsByFanPassportTeams(items, fanPassportRanking) : items;
  return sortByDescending(byTeam, relevance, timeOf);
}

export function rankNotificationsForTravelMode(
  items: NotificationItem[],
  travel: TravelNotificationContext,
): NotificationItem[] {
  // City-only mode is not required here: matching items move up even when the others remain
  // visible.
  if (!travel.travelModeEnabled || !travel.travelCityAlertsEnabled || !hasDestination(travel)) return items;
  // A match counts as 1 and a miss as 0, so the destination's items lead, with newer ones first
  // within both groups.
  return sortByDescending(
    items,
    (item) => Number(notificationMatchesTravelDestination(item, travel)),
    timeOf,
  );
}

/** The list sorts the items by date afterwards. So this order only remains for items with the same time. */
export function rankNotifications(
  items: NotificationItem[],
  context: NotificationRankingContext,
): NotificationItem[] {
  const { sceneInterest } = context;
  const byInterest = sceneInterest ? rankNotificationsBySceneInterest(items, sceneInterest) : items;
  // Travel runs last, so while it is active a match with the trip city outweighs World Cup
  // relevance.
  return rankNotificationsForTravelMode(rankNotificationsForWorldCupMode(byInterest, context), context);
}
