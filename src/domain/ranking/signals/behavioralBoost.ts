/*
 * Turns a member's recent saves and RSVPs into points per discovery bucket. `toBehavioralSignals`
 * first finds the event of each log entry; `buildBehavioralPreferenceBoost` then keeps the latest
 * action per event and kind, fades it with age and adds up the points.
 */
import { currentTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import { isKeyOf } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { type DiscoveryBucket, normalizeEventDiscoveryBucket } from '../buckets';

export interface BehavioralSignal {
  activityType: string;
  eventId: string;
  bucket: DiscoveryBucket;
  occurredAt: string;
}

export type BehavioralPreferenceBoost = Partial<Record<DiscoveryBucket, number>>;

/** Undoing a save or an RSVP has no weight, but it replaces the action that it undoes. */
const ACTIVITY_WEIGHTS = { event_save: 2.5, event_unsave: 0, rsvp_going: 4, rsvp_maybe: 1.5, rsvp_cancel: 0 };
export const TRACKED_ACTIVITY_TYPES = Object.keys(ACTIVITY_WEIGHTS);

const HALF_LIFE_MS = 30 * DAY_MS;
const MAX_BUCKET_BOOST = 8;
/**
 * A time zone is required, and more than six decimals are refused because they don't fit in whole
 * microseconds.
 */
const TIMESTAMP = /^(\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d)(?:\.(\d{1,6}))?(Z|[+-]\d\d:\d\d)$/;

export function isTrackedActivityType(type: string): type is keyof typeof ACTIVITY_WEIGHTS {
  return isKeyOf(ACTIVITY_WEIGHTS, type);
}

/**
 * Returns microseconds, because saving and unsaving can happen within the same millisecond, which a `Date` can't
 * distinguish.
 */
export function readActivityTimestampMicros(text: string): number | null {
  const [, clock, fraction = '', zone] = TIMESTAMP.exec(text) ?? [];
  if (!clock) return null;
  // `Date.parse` only sees whole seconds; the padded fraction is added afterwards, so ".5" becomes
  // 500000. An impossible date gives NaN, which the next check turns into null.
  const micros = Date.parse(`${clock}${zone}`) * 1000 + Number(fraction.padEnd(6, '0'));
  return Number.isSafeInteger(micros) ? micros : null;
}

export function buildBehavioralPreferenceBoost(
  signals: readonly BehavioralSignal[],
  { now = currentTime() }: { now?: number } = {},
): BehavioralPreferenceBoost {
  if (!Number.isFinite(now)) return {};

  const latest = new Map<string | number, { bucket: DiscoveryBucket; weight: number; micros: number }>();
  signals.forEach(({ activityType, eventId, bucket, occurredAt }, index) => {
    const micros = readActivityTimestampMicros(occurredAt);
    if (!isTrackedActivityType(activityType) || micros === null || micros > now * 1000) return;

    const weight = ACTIVITY_WEIGHTS[activityType];
    // A save and its unsave share a key, as do all RSVP answers, so the later one replaces the
    // earlier. Signals without an event id can't be matched, so each counts separately.
    const key = eventId ? `${activityType.startsWith('event_') ? 'save' : 'rsvp'}:${eventId}` : index;
    // At equal times the lower weight wins, so an undo beats its action in either input order.
    const held = latest.get(key);
    if (!held || micros > held.micros || (micros === held.micros && weight < held.weight))
      latest.set(key, { bucket, weight, micros });
  });

  const boost: BehavioralPreferenceBoost = {};
  for (const { bucket, weight, micros } of latest.values()) {
    // An RSVP from 30 days ago gives 4 * 0.5 = 2. Undone actions give 0 and add no bucket.
    const points = weight * 0.5 ** ((now - Math.floor(micros / 1000)) / HALF_LIFE_MS);
    if (points > 0) boost[bucket] = Math.min(MAX_BUCKET_BOOST, (boost[bucket] ?? 0) + points);
  }
  return boost;
}

/** Only uses activity for events in the list, because the log doesn't store what kind of event it was. */
export function toBehavioralSignals(
  activity: readonly { activityType: string; entityId?: string; createdAt: string }[],
  events: readonly DiscoveryEvent[],
): BehavioralSignal[] {
  const eventsById = new Map(events.map((event) => [event.id, event]));
  // Added second, so that a backend id never displaces an event whose own id is the same.
  for (const event of events) {
    if (event.backendEventId && !eventsById.has(event.backendEventId))
      eventsById.set(event.backendEventId, event);
  }
  return activity.flatMap(({ activityType, entityId = '', createdAt }) => {
    const event = eventsById.get(entityId);
    if (!event) return [];
    // Activity logged under either id of an event gets one common id, without which an undo could
    // miss its action.
    return {
      activityType,
      eventId: event.backendEventId || event.id,
      bucket: normalizeEventDiscoveryBucket(event),
      occurredAt: createdAt,
    };
  });
}
