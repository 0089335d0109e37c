import type { Coordinates } from '@/core/geo/distance';
import { foldText } from '@/core/text/fold';
import { containsAny } from '@/core/text/words';
import { currentDate } from '@/core/time/clock';
import { isKeyOf, isOneOf } from '@/core/values/read';
import { isWatchPartyEvent } from '@/domain/events/categories/fanEventPredicates';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { saysFreeEntry } from '@/domain/events/labels/freeEntry';
import { isTonight } from '@/domain/events/time/tonight';
import { normalizeEventTrustSignals } from '@/domain/events/trust/trustSignals';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';
import { eventIsWithinNearbyRadius } from '@/domain/geography/location/nearby';

import { isEventHappeningNow } from './quickFilters';
import { startsThisWeekend } from './weekend';

export type EventFilterOptions = {
  now?: Date;
  /** Defaults to the time zone of the event's city. */
  timeZone?: string | null;
  originCoordinates?: Coordinates | null;
};

type VibeContext = { now: Date; timeZone: string; origin?: Coordinates | null };
type VibeRule = (event: DiscoveryEvent, context: VibeContext) => boolean;

const CALM_TAGS = ['low key', 'lowkey', 'chill', 'relaxed', 'quiet', 'laid back', 'cozy', 'mellow'];
const SMALL_CROWD_MAX = 120;

function listStyleTags(event: DiscoveryEvent): string[] {
  return [event.tags, event.vibeTags, event.sceneTags, event.featureTags].flatMap((tags) => tags ?? []);
}

/** Also finds the phrases inside longer words. */
export function eventMentions(event: DiscoveryEvent, ...phrases: string[]): boolean {
  const { title, description = '', category, venue, searchTags = [], audienceTags = [] } = event;
  const text = [
    title,
    description,
    category,
    venue.type,
    ...listStyleTags(event),
    ...searchTags,
    ...audienceTags,
  ].join(' ');
  return containsAny(text.toLowerCase().replace(/[_-]/g, ' '), phrases);
}

function hasTag(event: DiscoveryEvent, words: readonly string[]): boolean {
  return listStyleTags(event).some((tag) =>
    words.includes(
      foldText(tag)
        .replace(/^#/, '')
        .replace(/[\s_-]+/g, ' '),
    ),
  );
}

function isPicked(event: DiscoveryEvent): boolean {
  const { isLocalPick, isCuratorPick } = normalizeEventTrustSignals(event);
  return isLocalPick || isCuratorPick;
}

const VIBE_RULES = {
  near_me: (event, { origin }) => eventIsWithinNearbyRadius(event, origin),
  tonight: (event, { now, timeZone }) => isTonight(event, now, timeZone),
  this_weekend: (event, { now, timeZone }) => startsThisWeekend(event.startTime, now, timeZone),
  live_now: (event, { now }) =>
    normalizeEventTrustSignals(event).hasPulseActivity || isEventHappeningNow(event, now),

  low_key: (event) => hasTag(event, CALM_TAGS),
  free: (event) => event.ticketRequired !== true && listStyleTags(event).some(saysFreeEntry),
  not_influencer_bait: (event) =>
    eventMentions(event, 'not influencer bait', 'community run', 'locals only', 'no promo') ||
    (event.influencerBaitScore ?? 0) <= 0.45,
  not_touristy: (event) =>
    !eventMentions(event, 'tourist', 'times square', 'attraction', 'sightseeing', 'influencer hotspot') &&
    (event.influencerBaitScore ?? 0) <= 0.5 &&
    (event.localnessScore ?? 0) >= 0.25,
  small_local: (event) =>
    isOneOf(event.eventScaleBucket, ['tiny', 'small_local', 'neighborhood']) ||
    (event.goingCount > 0 && event.goingCount <= SMALL_CROWD_MAX) ||
    eventMentions(event, 'small crowd', 'intimate', 'limited capacity'),
  verified(event) {
    const { isVerifiedVenue, isCommunityConfirmed } = normalizeEventTrustSignals(event);
    return isVerifiedVenue || isCommunityConfirmed || isPicked(event) || (event.trustScore ?? 0) > 0.55;
  },
  local_picks: (event) => isPicked(event) || (event.localnessScore ?? 0) >= 0.55,

  community: (event) =>
    eventMentions(
      event,
      'community',
      'meetup',
      'local',
      'neighbors',
      'neighborhood',
      'library',
      'public program',
      'culture',
      'arts',
    ),
  family_friendly: (event) => eventMentions(event, 'family', 'kids', 'children', 'all ages', 'park'),
  grown_crowd: (event) =>
    eventMentions(
      event,
      '30+',
      'grown',
      'mature',
      'adults',
      'older crowd',
      'low key',
      'wine',
      'jazz',
      'lounge',
    ),
  watch_party: (event) =>
    isWatchPartyEvent(event) || eventMentions(event, 'watch party', 'viewing party', 'sports bar', 'soccer'),
  food: (event) => eventMentions(event, 'food', 'restaurant', 'dinner', 'brunch', 'market'),
  music: (event) => eventMentions(event, 'music', 'dj', 'concert', 'band'),
  outdoor: (event) => eventMentions(event, 'outdoor', 'park', 'garden', 'rooftop', 'beach'),
  arts_culture: (event) => eventMentions(event, 'art', 'culture', 'museum', 'gallery', 'film'),
  coffee_social: (event) => eventMentions(event, 'coffee', 'espresso', 'cafe', 'social'),
} satisfies Record<string, VibeRule>;

export function eventMatchesVibeFilter(
  event: DiscoveryEvent,
  vibe: string,
  options: EventFilterOptions = {},
): boolean {
  if (!isKeyOf(VIBE_RULES, vibe)) return true;
  const rule: VibeRule = VIBE_RULES[vibe];
  return rule(event, {
    now: options.now ?? currentDate(),
    timeZone: options.timeZone || resolveDiscoveryCityTimezone(event.cityKey),
    origin: options.originCoordinates,
  });
}
