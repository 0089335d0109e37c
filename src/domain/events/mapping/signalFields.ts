import { trimToLowerCase } from '@/core/text/trim';
import { readNumber, readOneOf } from '@/core/values/read';
import { canonicalPulseScoreOf, parseEventPulseTier } from '@/domain/pulse/canonicalPulse';

import {
  EVENT_SCALE_BUCKETS,
  type DiscoveryEvent,
  type EventScaleBucket,
  type EventSourcePayload,
} from '../discoveryEvent';
import { parseOptionalBoolean, parseOptionalNumber, parseOptionalString } from '../rowValues';
import { resolveWatchEventSocialCountsFromRow } from '../social/rowCounts';
import { resolveEventTrustBadge } from '../trust/trustBadge';
import { resolveWatchEventVenueTrustSignals } from '../trust/venueTrust';
import { firstWatchPlace, type WatchEventRow } from '../watchEventRow';

const SCALE_BY_CAPACITY: readonly { upTo: number; bucket: EventScaleBucket }[] = [
  { upTo: 20, bucket: 'tiny' },
  { upTo: 120, bucket: 'small_local' },
  { upTo: 500, bucket: 'neighborhood' },
  { upTo: 2500, bucket: 'mid_size' },
  { upTo: Infinity, bucket: 'large' },
];

function parseCount(value: unknown): number | undefined {
  const count = parseOptionalNumber(value);
  return count === undefined ? undefined : Math.max(0, Math.floor(count));
}

function scaleOfCapacity(capacity: number | undefined): EventScaleBucket | undefined {
  return capacity ? SCALE_BY_CAPACITY.find(({ upTo }) => capacity <= upTo)?.bucket : undefined;
}

export function mapCountFields(row: WatchEventRow) {
  const counts = resolveWatchEventSocialCountsFromRow(row);
  return {
    goingCount: counts.goingCount,
    maybeCount: counts.interestedCount,
    hereNowCount: counts.hereNowCount,
    likeCount: parseCount(row.like_count),
    pulseScore: canonicalPulseScoreOf(row.pulse_score) ?? undefined,
    pulseTier: parseEventPulseTier(row.pulse_tier),
  } satisfies Partial<DiscoveryEvent>;
}

export function mapTrustFields(
  row: WatchEventRow,
  counts: Pick<DiscoveryEvent, 'goingCount' | 'hereNowCount'>,
) {
  const place = firstWatchPlace(row);
  const marks = {
    verificationStatus: parseOptionalString(row.verification_status),
    venueVerifiedAt: parseOptionalString(row.venue_verified_at),
    officialVerifiedAt: parseOptionalString(row.official_verified_at),
    communityConfirmedAt: parseOptionalString(row.community_confirmed_at),
  };
  // Put the spreads last. Adding keys after a spread is several times slower, and this runs for every row.
  const venueTrust = resolveWatchEventVenueTrustSignals({
    place: {
      verification: parseOptionalString(place?.verification),
      verificationStatus: parseOptionalString(place?.verification_status),
      verificationLevel: readNumber(place?.verification_level),
    },
    ...marks,
  });
  const trustBadge = resolveEventTrustBadge({
    status: parseOptionalString(row.status),
    reviewStatus: parseOptionalString(row.review_status),
    source: parseOptionalString(row.source),
    sourceName: parseOptionalString(row.source_name),
    trustBadge: parseOptionalString(row.trust_badge),
    goingCount: counts.goingCount,
    hereNowCount: counts.hereNowCount || parseCount(row.checkin_count),
    ...marks,
    ...venueTrust,
  });
  const isConfirmed =
    marks.communityConfirmedAt || trimToLowerCase(row.verification_status) === 'community_confirmed';

  return {
    trustBadge: trustBadge ?? undefined,
    verifiedVenue: venueTrust.venueVerified,
    communityVerifiedStatus: isConfirmed ? 'confirmed' : undefined,
  } satisfies Partial<DiscoveryEvent>;
}

export function mapRankingFields(row: WatchEventRow, payload: EventSourcePayload) {
  // Hosts can write the payload of their own events. So only use ranking signals from the payload of imported events.
  const read = (key: keyof WatchEventRow) => row[key] ?? (row.created_by ? undefined : payload[key]);
  return {
    localPick: parseOptionalBoolean(read('local_pick')),
    curatorPick: parseOptionalBoolean(read('curator_pick')),
    curatorName: parseOptionalString(read('curator_name')),
    recentPulseCount: parseCount(read('recent_pulse_count') ?? read('pulse_count')),
    recentCheckinsCount: parseCount(read('recent_checkins_count')),
    reportCount: parseCount(read('report_count')),
    lastPulseAt: parseOptionalString(read('last_pulse_at')),
    trustScore: parseOptionalNumber(read('trust_score')),
    localnessScore: parseOptionalNumber(read('localness_score')),
    sourceQualityScore: parseOptionalNumber(read('source_quality_score')),
    influencerBaitScore: parseOptionalNumber(read('influencer_bait_score')),
    eventScaleBucket:
      readOneOf(read('event_scale_bucket'), EVENT_SCALE_BUCKETS) ??
      scaleOfCapacity(parseCount(row.listed_capacity)),
  } satisfies Partial<DiscoveryEvent>;
}
