/*
 * Turns the link of a notification into a typed destination, or into null if no accepted form
 * fits. The parser tries the special forms first: holidays, searches, curated lists, World Cup
 * paths, fixed links and matches. What remains is split into up to three parts; the first picks a
 * handler from a table, which gets the other two and checks them. The parsing keeps no state
 * between calls.
 */
import { linkSettings } from '@config/links';

import { trimToEmpty, trimToNull, trimToUndefined } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { escapeRegExp } from '@/core/text/words';
import { isOneOf } from '@/core/values/read';

import { findHolidayCalendarEntry } from './holidays';
import type { NotificationMetadata } from './notificationItem';

const LINKABLE_ENTITY_TYPES = [
  'organizer',
  'promoter',
  'venue',
  'team',
  'artist',
  'event_series',
  'scene',
  'organization',
  'person',
] as const;

export type LinkableEntityType = (typeof LINKABLE_ENTITY_TYPES)[number];

export type NotificationDeepLink =
  | { kind: 'home' | 'create' | 'travel_mode' | 'world_cup' | 'notifications' }
  | { kind: 'location_settings' | 'fan_passport' | 'settings' | 'badges' }
  | { kind: 'holiday_events'; holidayId: string }
  | { kind: 'event_search'; query: string }
  | { kind: 'match' | 'world_cup_match'; matchId: string }
  | { kind: 'event' | 'hospitality_event' | 'event_comments' | 'event_guests'; eventId: string }
  | { kind: 'place'; placeId: string }
  | { kind: 'live'; liveSessionId: string }
  | { kind: 'pulse_live'; liveSessionId?: string }
  | { kind: 'messages'; conversationId: string }
  | { kind: 'profile'; userId: string }
  | { kind: 'pulse_post'; postId: string }
  | { kind: 'scene_comments'; clipId: string }
  | { kind: 'audio_room'; roomId: string }
  | { kind: 'entity_profile'; entityType: LinkableEntityType; entityId: string }
  | { kind: 'curated_list'; listId: string }
  | { kind: 'onboarding'; stepSlug?: string };

/**
 * The parts of an app link after its first one. Undefined means that the link ends before that
 * part.
 */
type Segments = { second?: string; third?: string };
type Parse = (segments: Segments) => NotificationDeepLink | null;

const WEB_HOST = new URL(linkSettings.webOrigin).hostname.replace(/^www\./, '');
/**
 * The scheme is written with one slash because `/curated-list` brings the second. The host must be
 * followed directly by that path, so a longer host that merely starts with it doesn't match. A
 * query or fragment isn't accepted here.
 */
const CURATED_LIST = new RegExp(
  `^(?:oravine:/|https?://(?:www\\.)?${escapeRegExp(WEB_HOST)})?/curated-list/([^/?#]+)/?$`,
  'i',
);
/**
 * Takes the bare path as well as the app link, with `match` or `matches`, and ignores a query or
 * fragment.
 */
const MATCH = /^(?:oravine:\/)?\/match(?:es)?\/([^/?#]+)\/?(?:[?#].*)?$/i;
/**
 * The host position counts as the first part. A link with a fourth part doesn't match at all.
 */
const APP_LINK = /^oravine:\/\/([^/?#]+)(?:\/([^/?#]+))?(?:\/([^/?#]+))?\/?(?:[?#].*)?$/i;

/**
 * Compared with the whole link, including case, so `/home?x=1` isn't found here.
 */
const FIXED_LINKS: Record<string, NotificationDeepLink | undefined> = {
  '/(tabs)': { kind: 'home' },
  '/(tabs)/home': { kind: 'home' },
  '/home': { kind: 'home' },
  'oravine://home': { kind: 'home' },
  'oravine:///': { kind: 'home' },
  'oravine://create': { kind: 'create' },
  '/(tabs)/create': { kind: 'create' },
  '/create': { kind: 'create' },
  'oravine://profile/travel-mode': { kind: 'travel_mode' },
  'oravine://travel-mode': { kind: 'travel_mode' },
  '/(profile)/travel-mode': { kind: 'travel_mode' },
  '/(tabs)/notifications': { kind: 'notifications' },
  '/notifications': { kind: 'notifications' },
  'oravine://notifications': { kind: 'notifications' },
  '/pulse/live': { kind: 'pulse_live' },
};

/** Accepts a link such as `oravine://place/<uuid>` only if no further path follows the id. */
const withId =
  (build: (id: string) => NotificationDeepLink): Parse =>
  ({ second, third }) =>
    isUuid(second) && third === undefined ? build(second) : null;

/**
 * Testing the second part is enough, because APP_LINK fills the third only after the second.
 */
const alone =
  (link: NotificationDeepLink): Parse =>
  ({ second }) =>
    second === undefined ? link : null;

const EVENT_PAGES: Record<string, 'event_comments' | 'event_guests' | undefined> = {
  comments: 'event_comments',
  guests: 'event_guests',
};

const toEvent: Parse = ({ second, third }) => {
  if (!isUuid(second)) return null;
  if (third === undefined) return { kind: 'event', eventId: second };
  const kind = EVENT_PAGES[third.toLowerCase()];
  return kind ? { kind, eventId: second } : null;
};
const toPlace = withId((placeId) => ({ kind: 'place', placeId }));
const toThread = withId((conversationId) => ({ kind: 'messages', conversationId }));
const toFanPassport = alone({ kind: 'fan_passport' });

const APP_LINKS: Record<string, Parse | undefined> = {
  // `pulse/live` may stand alone or name a session, while `pulse/post` needs an id. A live link
  // with a malformed id is refused instead of opening the general live page.
  pulse({ second, third }) {
    const section = second?.toLowerCase();
    if (section === 'post') return isUuid(third) ? { kind: 'pulse_post', postId: third } : null;
    if (section !== 'live' || (third !== undefined && !isUuid(third))) return null;
    return third === undefined ? { kind: 'pulse_live' } : { kind: 'pulse_live', liveSessionId: third };
  },
  event: toEvent,
  events: toEvent,
  room: withId((roomId) => ({ kind: 'audio_room', roomId })),
  scene: withId((clipId) => ({ kind: 'scene_comments', clipId })),
  // The type is lower-cased before the check, so `entity/VENUE/<uuid>` yields `venue`, the
  // spelling that LinkableEntityType has.
  entity({ second, third }) {
    const entityType = second?.toLowerCase();
    return isLinkableEntityType(entityType) && isUuid(third)
      ? { kind: 'entity_profile', entityType, entityId: third }
      : null;
  },
  'hospitality-event': withId((eventId) => ({ kind: 'hospitality_event', eventId })),
  place: toPlace,
  places: toPlace,
  live: withId((liveSessionId) => ({ kind: 'live', liveSessionId })),
  message: toThread,
  messages: toThread,
  profile: withId((userId) => ({ kind: 'profile', userId })),
  // The step is optional. It is decoded before the pattern test, so an escaped slash as in `a%2Fb`
  // is refused like a plain one.
  onboarding({ second, third }) {
    if (third !== undefined) return null;
    if (second === undefined) return { kind: 'onboarding' };
    const stepSlug = decode(second);
    return stepSlug && /^[\w-]+$/.test(stepSlug) ? { kind: 'onboarding', stepSlug } : null;
  },
  'location-settings': alone({ kind: 'location_settings' }),
  settings: alone({ kind: 'settings' }),
  badges: alone({ kind: 'badges' }),
  'fan-passport': toFanPassport,
  'edit-fan-passport': toFanPassport,
  modal: ({ second, third }) =>
    second === 'edit-fan-passport' && third === undefined ? { kind: 'fan_passport' } : null,
};

/**
 * decodeURIComponent throws on a malformed escape such as `%E0%A4`. Null lets the callers treat
 * that as a link that doesn't fit.
 */
function decode(text: string): string | null {
  try {
    return decodeURIComponent(text);
  } catch {
    return null;
  }
}

export function isLinkableEntityType(value: unknown): value is LinkableEntityType {
  return isOneOf(value, LINKABLE_ENTITY_TYPES);
}

/**
 * Ignores whitespace around the id but doesn't remove it, so a caller that goes on to use the id
 * has to compare it with its trimmed form first. The limit of 128 characters applies to the
 * trimmed id.
 */
export function isValidMatchLiveActivityId(id: string): boolean {
  return /^[\w.:-]{1,128}$/.test(id.trim());
}

/**
 * Decodes the id before checking it: `/match/wc%3A2026-021` gives `wc:2026-021`. The pattern
 * allows dots, so `.` and `..`, which have a special meaning in paths, are ruled out by name. A
 * link that doesn't match leaves an empty id and ends as null.
 */
export function parseMatchLiveActivityDeepLink(value: unknown): { matchId: string } | null {
  const matchId = decode(MATCH.exec(trimToEmpty(value))?.[1] ?? '');
  const isPlain = matchId && matchId === matchId.trim() && matchId !== '.' && matchId !== '..';
  return isPlain && isValidMatchLiveActivityId(matchId) ? { matchId } : null;
}

function parseCuratedListDeepLink(link: string): NotificationDeepLink | null {
  const listId = CURATED_LIST.exec(link)?.[1];
  return isUuid(listId) ? { kind: 'curated_list', listId } : null;
}

function parseWorldCupPathDeepLink(link: string): NotificationDeepLink | null {
  const path = link.replace(/^oravine:\/\/world-cup(?=[/?#]|$)/i, '/world-cup').replace(/[?#].*$/s, '');
  if (/^\/world-cup(\/matches)?\/?$/.test(path)) return { kind: 'world_cup' };
  // Without its `/world-cup` start, `/world-cup/matches/wc-21` reads `/matches/wc-21`, which the
  // match parser accepts. The id therefore follows the same rules in both places.
  const match = path.startsWith('/world-cup/matches/')
    ? parseMatchLiveActivityDeepLink(path.slice('/world-cup'.length))
    : null;
  return match && { kind: 'world_cup_match', ...match };
}

export function parseNotificationDeepLink(value: unknown): NotificationDeepLink | null {
  const link = trimToNull(value);
  if (!link) return null;

  // Once the form fits, the result is final: an unknown holiday gives null and isn't tried as
  // another kind of link.
  const holiday = /^oravine:\/\/holiday\/([a-z_]+)\/?$/.exec(link);
  if (holiday) {
    const entry = findHolidayCalendarEntry(holiday[1] ?? '');
    return entry && { kind: 'holiday_events', holidayId: entry.id };
  }
  // Accepts `q` as the sole parameter. Decoding leaves a plus sign as it is, so `salsa%20night+`
  // becomes `salsa night+`, and a query of blanks gives null.
  const search = /^oravine:\/\/search\?q=([^&#]+)$/.exec(link);
  if (search) {
    const query = trimToNull(decode(search[1] ?? ''));
    return query ? { kind: 'event_search', query } : null;
  }

  const known = parseCuratedListDeepLink(link) ?? parseWorldCupPathDeepLink(link);
  if (known) return known;
  // The own-property test keeps inherited names such as `constructor` from being taken for an
  // entry.
  if (Object.hasOwn(FIXED_LINKS, link)) return FIXED_LINKS[link] ?? null;
  const match = parseMatchLiveActivityDeepLink(link);
  if (match) return { kind: 'match', ...match };

  // If the pattern doesn't match, the name stays empty, has no handler and leads to null.
  const [, first = '', second, third] = APP_LINK.exec(link) ?? [];
  const name = first.toLowerCase();
  return (Object.hasOwn(APP_LINKS, name) && APP_LINKS[name]?.({ second, third })) || null;
}

/**
 * Returns the link as text, trimmed but not checked. It still has to go through
 * parseNotificationDeepLink.
 */
export function readDeepLinkFromNotificationMetadata(
  metadata: NotificationMetadata | undefined,
): string | undefined {
  return trimToUndefined(metadata?.deep_link);
}
