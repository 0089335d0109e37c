/*
 * Sends the feed's log events: the numbers of fetched and shown items, a free-form snapshot, and
 * an audit of items that may be live. The audit gathers clips and cards with some sign of being
 * live, classifies each one, and brings them to one record shape so that they fit in one list. It
 * also records the items that were found not to be live, with the reason.
 */
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { trimToNull } from '@/core/text/trim';
import { LIVE_HEARTBEAT_FRESH_MS } from '@/domain/events/time/liveWindows';

import type { PulseCard } from '../cards/pulseCard';
import type { PulseLiveClip } from '../clips/pulseLiveClip';
import type { PulseTabKey } from '../pulseTabs';
import {
  claimsToBeLive,
  classifyPulseGoLiveCard,
  classifyPulseGoLiveClip,
  type PulseGoLiveClassification,
} from '../selection/goLive';
import { pulseCardHasLiveSessionFields } from '../selection/nowEvidence';

const MAX_AUDIT_RECORDS = 40;

type Freshness = 'fresh' | 'cached';
/**
 * Follows the function's return value, so a field added there is part of the type at once.
 */
type PulseLiveAuditRecord = ReturnType<typeof toAuditRecord>;
/**
 * Expands to six keys, from `fetchedEventCount` to `renderedClipCount`, all of them required.
 */
type FeedCounts = Record<`${'fetched' | 'rendered'}${'Event' | 'Rsvp' | 'Clip'}Count`, number>;

export function logPulseFeedDev(
  feed: FeedCounts & {
    filter: PulseTabKey;
    locationPermission?: string | null;
    userCity?: string | null;
    backendCityKey?: string | null;
    fallbackUsed?: boolean;
  },
): void {
  // Optional values that are missing are sent as null, so that every event has the same fields.
  logFeatureEvent({
    feature: 'pulse',
    event: 'feed',
    data: {
      filter: feed.filter,
      locationPermission: feed.locationPermission ?? null,
      userCity: feed.userCity ?? null,
      backendCityKey: feed.backendCityKey ?? null,
      fetchedEvents: feed.fetchedEventCount,
      fetchedRsvp: feed.fetchedRsvpCount,
      fetchedClips: feed.fetchedClipCount,
      fallback: feed.fallbackUsed ?? null,
      renderedEvents: feed.renderedEventCount,
      renderedClips: feed.renderedClipCount,
      renderedRsvp: feed.renderedRsvpCount,
    },
  });
}

/**
 * The data is passed on as it is, under a feature name of its own, so it doesn't mix with the
 * `pulse` events.
 */
export function logPulseFeedSnapshot(data: Record<string, unknown>): void {
  logFeatureEvent({ feature: 'pulseFeed', event: 'snapshot', data });
}

function toAuditRecord(
  { proven, reason, ...classification }: PulseGoLiveClassification,
  source: { id: string; eventId?: string; createdAt?: string; lastHeartbeatAt?: string; endedAt?: string },
  freshness: Freshness,
) {
  // The classification is spread first, so the named fields below win if a name occurs in both.
  return {
    ...classification,
    sourceId: source.id,
    eventId: trimToNull(source.eventId),
    createdAt: source.createdAt ?? null,
    lastHeartbeatAt: source.lastHeartbeatAt ?? null,
    endedAt: source.endedAt ?? null,
    classifiedAsLive: proven,
    classificationReason: reason,
    freshness,
    liveTtlMs: LIVE_HEARTBEAT_FRESH_MS,
  };
}

function describePulseLiveClip(clip: PulseLiveClip, freshness: Freshness): PulseLiveAuditRecord {
  return toAuditRecord(classifyPulseGoLiveClip(clip), clip, freshness);
}

function describePulseLiveCard(card: PulseCard, freshness: Freshness): PulseLiveAuditRecord {
  // A card describes an event, not a broadcast, so the event's start and end take the places of
  // `createdAt` and `endedAt`. Read those two fields of a card's record as the event's times.
  const source = { ...card, id: card.eventId, createdAt: card.startsAt, endedAt: card.endsAt };
  return toAuditRecord(classifyPulseGoLiveCard(card), source, freshness);
}

export function logPulseLiveAudit(
  clips: readonly PulseLiveClip[],
  cards: readonly PulseCard[],
  freshness: Freshness,
): void {
  // The filters are wider than the proof of being live. A claim or a leftover session id is
  // enough, because the rejected items are what the audit needs to explain.
  const records = [
    ...clips
      .filter((clip) => clip.isLive || trimToNull(clip.liveSessionId) || claimsToBeLive(clip))
      .map((clip) => describePulseLiveClip(clip, freshness)),
    ...cards
      .filter((card) => card.isLive || pulseCardHasLiveSessionFields(card))
      .map((card) => describePulseLiveCard(card, freshness)),
  ];
  // Nothing is logged if no item has such a sign.
  if (records.length === 0) return;
  // Both counts cover all the records, and only the list is cut. With 50 records, `count` is 50
  // and 40 are listed. Clips come first, so cards are the first to be cut.
  logFeatureEvent({
    feature: 'pulse',
    event: 'live_audit',
    data: {
      count: records.length,
      liveCount: records.filter(({ classifiedAsLive }) => classifiedAsLive).length,
      records: records.slice(0, MAX_AUDIT_RECORDS),
    },
  });
}
