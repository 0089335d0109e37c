/*
 * Merges the repeated dates of one listing into a single event. A first pass groups events by a
 * key built from place, title and owners, and a second pass replaces each large enough group with
 * its earliest slot. The second pass can start only when the groups are complete, since it needs
 * their final size.
 */
import { collapseWhitespace, firstNonBlank, trimToEmpty } from '@/core/text/trim';
import { parseInstant } from '@/core/time/instants';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

export const RECURRING_TIMESLOT_MIN_SLOTS = 3;

const normalize = (...texts: unknown[]) => collapseWhitespace(firstNonBlank(...texts) ?? '').toLowerCase();
const startOf = (event: DiscoveryEvent) => parseInstant(event.startTime) ?? 0;

/**
 * Undefined means that the event must not be merged: it lacks a title, a valid start or a usable
 * place. Without a place id, the city, country, venue name and address must all be known.
 */
export function recurringTimeslotKey(event: DiscoveryEvent): string | undefined {
  const { id, name, location } = event.venue;
  const city = normalize(event.cityKey, location.city);
  const country = normalize(event.countryCode, location.country);
  const title = normalize(event.title);
  const placeId = firstNonBlank(event.watchPlaceId, id);
  const address = [normalize(name), normalize(location.address)];

  const hasPlace = placeId !== null || [city, country, ...address].every(Boolean);
  if (!hasPlace || !title || parseInstant(event.startTime) === null) return undefined;

  // The tag keeps a place id from matching an address, and JSON keeps the borders between the
  // parts, so joined texts can't collide.
  const place = placeId ? ['id', placeId] : ['address', ...address];
  const owners = [event.organizerId, event.parentFestivalEventId].map(trimToEmpty);
  return JSON.stringify([country, city, place, title, ...owners]);
}

// Caches the merged record, so that a listing's card renders again only after a change.
const foldedBySlot = new WeakMap<DiscoveryEvent, DiscoveryEvent>();

function fold(slots: readonly DiscoveryEvent[], recurringSlotCount: number): DiscoveryEvent {
  // On equal starts, the slot that comes first in the list wins.
  const earliest = slots.reduce((first, slot) => (startOf(slot) < startOf(first) ? slot : first));
  const localPick = slots.some((slot) => slot.localPick) || undefined;
  const curatorPick = slots.some((slot) => slot.curatorPick) || undefined;
  const known = foldedBySlot.get(earliest);
  if (
    known?.recurringSlotCount === recurringSlotCount &&
    known.localPick === localPick &&
    known.curatorPick === curatorPick
  )
    return known;

  const folded = { ...earliest, localPick, curatorPick, recurringSlotCount };
  foldedBySlot.set(earliest, folded);
  return folded;
}

/** Merges each recurring listing into its earliest slot, at the position of the first slot in the list. */
export function collapseRecurringTimeslots(
  events: readonly DiscoveryEvent[],
  minSlots = RECURRING_TIMESLOT_MIN_SLOTS,
): DiscoveryEvent[] {
  const listings = new Map<string | undefined, DiscoveryEvent[]>();
  const keyed = events.map((event) => {
    // An event without a key gets a fresh array that is never stored, so it forms a group of one
    // and passes through unchanged.
    const key = recurringTimeslotKey(event);
    const slots = listings.get(key) ?? [];
    if (key) listings.set(key, slots);
    return { event, slots, isFirst: slots.push(event) === 1 };
  });

  return keyed.flatMap(({ event, slots, isFirst }) => {
    // Counts different start times, not events, so duplicates of one evening don't make a listing
    // recurring.
    const recurringSlotCount = new Set(slots.map(startOf)).size;
    if (slots.length === 1 || recurringSlotCount < minSlots) return event;
    if (!isFirst) return [];
    return fold(slots, recurringSlotCount);
  });
}
