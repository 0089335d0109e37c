import type { MaybeText } from '../text/maybeText';
import { trimToEmpty, trimToNull } from '../text/trim';
import { invalidateCache, invalidateCacheAsync } from './appDataCache';
import { clearEventRoomCache, invalidateEventRoomResource } from './eventRoomCache';
import { clearAllEventsFeedCaches, clearEventsFeedCache } from './eventsFeedCache';

/**
 * The cache keys that each kind of change makes outdated, by prefix. A prefix stands for the keys of all cities and
 * members.
 *
 * Nothing is stored under the keys `mapPins:`, `notificationCount:`, `eventPinDetail:` and `inbox:`.
 */
export const MUTATION_INVALIDATION_MANIFEST = {
  follow_user: ['following:', 'pulse:', 'suggestedFollows:'],
  rsvp_change: ['events:', 'pulse:', 'following:', 'eventSocialCounts:', 'worldCup:'],
  event_save: ['events:', 'pulse:', 'following:', 'eventSocialCounts:'],
  event_publish: ['discoveryFoundation:', 'events:', 'pulse:', 'mapPins:', 'create:', 'following:'],
  pulse_post_publish: ['pulse:', 'following:', 'create:'],
  profile_update: ['user:', 'userBootstrap:', 'worldCup:'],
  city_or_interests: [
    'discoveryFoundation:',
    'events:',
    'pulse:',
    'mapPins:',
    'mapSpots:',
    'mapGlobal:',
    'following:',
  ],
  mode_context: [
    'discoveryFoundation:',
    'events:',
    'pulse:',
    'mapPins:',
    'following:',
    'create:',
    'user:',
    'worldCup:',
  ],
  live_scene_publish: ['create:', 'pulse:', 'user:'],
  logout: [
    'discoveryFoundation:',
    'user:',
    'userBootstrap:',
    'events:',
    'pulse:',
    'mapPins:',
    'following:',
    'suggestedFollows:',
    'create:',
    'notificationCount:',
    'eventSocialCounts:',
  ],
} satisfies Record<string, string[]>;

type MutationKind = keyof typeof MUTATION_INVALIDATION_MANIFEST;

const PIN_DETAILS = ['placeDetail:', 'eventPinDetail:'];

function invalidateByMutation(kind: MutationKind): void {
  MUTATION_INVALIDATION_MANIFEST[kind].forEach(invalidateCache);
}

function clearCityFeed(cityKey: MaybeText): void {
  // Without a city, the feed cache would clear every city.
  if (trimToNull(cityKey)) void clearEventsFeedCache(cityKey);
}

export function invalidatePulseCaches(): void {
  invalidateCache('pulse:');
}

export function invalidateUserCache(): void {
  invalidateCache('user:');
}

export function invalidateFollowingCaches(): void {
  invalidateCache('following:');
}

/** Without an id, clears the caches of all events. */
export function invalidateEventSocialCaches(eventId?: MaybeText): void {
  const id = trimToEmpty(eventId);
  invalidateCache(`eventSocialCounts:${id}`);
  invalidateCache(`eventPinDetail:${id}`);
}

export function invalidateOnRsvpChange(cityKey?: MaybeText, eventId?: MaybeText): void {
  invalidateByMutation('rsvp_change');
  clearCityFeed(cityKey);
  if (!eventId?.trim()) return;
  invalidateEventSocialCaches(eventId);
  invalidateEventRoomResource(eventId, 'people');
}

export function invalidateOnEventSaveChange(cityKey?: MaybeText, eventId?: MaybeText): void {
  invalidateByMutation('event_save');
  clearCityFeed(cityKey);
  if (eventId?.trim()) invalidateEventSocialCaches(eventId);
}

export function invalidateOnEventPublish(cityKey?: MaybeText): void {
  invalidateByMutation('event_publish');
  clearCityFeed(cityKey);
}

export function invalidateOnPulsePostPublish(): void {
  invalidateByMutation('pulse_post_publish');
}

export function invalidateLiveSceneCaches(): void {
  invalidateByMutation('live_scene_publish');
}

export function invalidateOnCityOrInterestsChange(cityKey?: MaybeText): void {
  invalidateByMutation('city_or_interests');
  clearCityFeed(cityKey);
  PIN_DETAILS.forEach(invalidateCache);
}

export function invalidateOnProfileUpdate(): void {
  invalidateByMutation('profile_update');
}

export function invalidateOnFollowChange(): void {
  invalidateByMutation('follow_user');
}

export type ModeContextChange = {
  cityKey?: MaybeText;
  previousCityKey?: MaybeText;
  travelChanged?: boolean;
  matchdayChanged?: boolean;
  /** Keeps the cached feed of `cityKey`, the trip's destination. */
  preserveDestinationFeedCache?: boolean;
};

export function invalidateOnModeContextChange(change: ModeContextChange): void {
  const { cityKey, previousCityKey, travelChanged, matchdayChanged } = change;

  if (travelChanged && change.preserveDestinationFeedCache) {
    const isLeavingCity = trimToNull(previousCityKey) !== trimToNull(cityKey);
    invalidateOnCityOrInterestsChange(isLeavingCity ? previousCityKey : null);
  } else if (travelChanged || matchdayChanged) {
    invalidateOnCityOrInterestsChange(cityKey ?? previousCityKey);
  }
  if (matchdayChanged) invalidateCache('worldCup:');
  if (travelChanged) {
    invalidateCache('create:');
    invalidateOnProfileUpdate();
  }
}

/** Clears memory immediately. Resolves when the member's cached data is removed from the device too. */
export async function invalidateOnLogout(): Promise<void> {
  const prefixes = [
    ...MUTATION_INVALIDATION_MANIFEST.logout,
    ...PIN_DETAILS,
    'mapSpots:',
    'mapGlobal:',
    'inbox:',
    'user-follows:',
  ];
  clearEventRoomCache();
  await Promise.all([...prefixes.map(invalidateCacheAsync), clearAllEventsFeedCaches()]);
}
