/*
 * Checks a directory page from an unknown payload and reduces it to listings that may stand beside
 * the feed's own events. The page as a whole must have the right provider, credit and age; after
 * that, entries are judged one by one, and a bad one is dropped without affecting the rest.
 * `excludeCanonicalFindLocalDuplicates` then compares title, venue and local day with the events
 * the feed holds, and limits the number shown.
 */
import { feedSettings } from '@config/feed';

import { trimToNull } from '@/core/text/trim';
import { parseUrl } from '@/core/text/url';
import { getCalendarDayKey } from '@/core/time/calendarDays';
import { HOUR_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { isValidIanaTimeZone } from '@/core/time/zones';
import { isPresent, uniqueBy } from '@/core/values/lists';
import { readArray, readRecord, type UnknownRecord } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

// What a page of the FindLocal directory must pass before it may be shown. The supplement is switched off:
// nothing loads such a page.

export const FINDLOCAL_DISPLAY_MAX_AGE_MS = 23 * HOUR_MS;
const MAX_DISPLAYED_EVENTS = 8;
const PROVIDER = 'findlocal';
const ATTRIBUTION_TEXT = 'Event data by FindLocal';

export type FindLocalSupplementalEvent = NonNullable<ReturnType<typeof parseEntry>>;

const cut = (value: unknown, length: number) => (typeof value === 'string' ? value.slice(0, length) : null);

function parseHttpsUrl(value: unknown): string | null {
  const url = typeof value === 'string' ? parseUrl(value) : null;
  return url?.protocol === 'https:' ? url.href : null;
}

/**
 * A page is accepted from the very moment it was fetched up to, but not including, the moment it
 * expires. As its whole lifetime is limited too, an accepted page is always less than 23 hours
 * old.
 */
function isPageFresh(page: UnknownRecord, now: number): boolean {
  const fetchedAt = parseInstant(page.fetchedAt);
  const expiresAt = parseInstant(page.expiresAt);
  if (fetchedAt === null || expiresAt === null) return false;
  return fetchedAt <= now && now < expiresAt && expiresAt - fetchedAt <= FINDLOCAL_DISPLAY_MAX_AGE_MS;
}

function parseEntry(entry: UnknownRecord, page: UnknownRecord, cityKey: string) {
  // The entry must repeat these values exactly. Since the times are compared as they were written,
  // the same instant in another notation is refused.
  const fixed = {
    provider: PROVIDER,
    displayOnly: true,
    verifiedByOravine: false,
    cityKey,
    fetchedAt: page.fetchedAt,
    expiresAt: page.expiresAt,
  };
  const { providerEventId, localDate } = entry;
  const title = trimToNull(entry.title);
  if (Object.entries(fixed).some(([field, value]) => entry[field] !== value) || !title) return null;
  if (typeof providerEventId !== 'string' || !providerEventId.trim()) return null;
  if (typeof localDate !== 'string' || !/^\d{4}-\d{2}-\d{2}$/.test(localDate)) return null;

  // A bad optional field becomes null and does not reject the entry. The start time is cut to five
  // characters before it is matched: "19:30:00" gives "19:30", but "7:30 PM" leaves "7:30 " and
  // gives null.
  return {
    ...fixed,
    providerEventId,
    title: title.slice(0, 240),
    localDate,
    localStartTime: cut(entry.localStartTime, 5)?.match(/^\d{2}:\d{2}$/)?.[0] ?? null,
    venueName: cut(entry.venueName, 180),
    venueAddress: cut(entry.venueAddress, 250),
    category: cut(entry.category, 100),
    eventUrl: parseHttpsUrl(entry.eventUrl),
    ticketUrl: parseHttpsUrl(entry.ticketUrl),
  };
}

export function parseFreshFindLocalSupplemental(
  payload: unknown,
  cityKey: string,
  now = Date.now(),
): FindLocalSupplementalEvent[] {
  const { ok, enabled, data } = readRecord(payload);
  const page = readRecord(data);
  const { text, url } = readRecord(page.attribution);
  const isCredited = text === ATTRIBUTION_TEXT && url === feedSettings.findLocalAttributionUrl;
  const isDisplayable =
    ok === true && enabled === true && page.provider === PROVIDER && page.displayOnly === true;
  if (!isDisplayable || !isCredited || !isPageFresh(page, now)) return [];

  const events = readArray(page.events).map((entry) => parseEntry(readRecord(entry), page, cityKey));
  // The date is part of the key, so one provider id may appear on several days.
  return uniqueBy(events.filter(isPresent), (event) => `${event.providerEventId}:${event.localDate}`);
}

/** Null when a part is missing, since such a listing cannot be told to be another. */
function listingKey(title: string, venueName: string | null, day: string | null): string | null {
  // Makes spellings comparable: "SALSA night!" and "Salsa Night" both become "salsa night".
  // Characters other than a to z and digits turn into spaces, so a title without any of them ends
  // up empty and its listing has no key.
  const comparable = (text: string) =>
    text
      .toLowerCase()
      .normalize('NFKC')
      .replace(/[^a-z0-9]+/g, ' ')
      .trim();
  const parts = [comparable(title), comparable(venueName ?? ''), day];
  return parts.every(Boolean) ? parts.join('|') : null;
}

/** The first few listings that the feed does not already hold. */
export function excludeCanonicalFindLocalDuplicates(
  supplemental: readonly FindLocalSupplementalEvent[],
  canonical: readonly DiscoveryEvent[],
  timeZone?: string | null,
): FindLocalSupplementalEvent[] {
  const zone = timeZone || 'UTC';
  const held = new Set(
    canonical.map(({ title, venue, startTime }) => {
      // Without a readable start or a valid time zone the day is null, and the event can't exclude
      // anything.
      const start = parseInstant(startTime);
      return listingKey(
        title,
        venue.name,
        start !== null && isValidIanaTimeZone(zone) ? getCalendarDayKey(start, zone) : null,
      );
    }),
  );
  // Listings without a key also look up null below. If null stayed in the set, one event without a
  // key would remove them all.
  held.delete(null);
  // The limit comes after the filter, so duplicates don't use up the places.
  return supplemental
    .filter(({ title, venueName, localDate }) => !held.has(listingKey(title, venueName, localDate)))
    .slice(0, MAX_DISPLAYED_EVENTS);
}
