import { formatHostedByActivity, formatVenueUpdateActivity, PULSE_SOURCE_LABELS } from '@i18n/copy/discovery';
import { t } from '@i18n/i18n';

import type { ManagedEvent } from '@/domain/create/managedEvent';

import { resolvePulseScore } from '../pulseScore';
import {
  normalizePulseCategory,
  type PulseCard,
  type PulseSourceType,
  type PulseVerificationStatus,
} from './pulseCard';

const LIVE_STATUSES = new Set(['live', 'active', 'happening']);
const TRENDING_FROM = { activities: 35, rsvps: 200 };
const HOT_FROM_SCORE = 88;

function resolveSourceType({ promoted, venueOwned }: ManagedEvent): PulseSourceType {
  if (promoted) return 'promoted_event';
  return venueOwned ? 'venue_event' : 'created_event';
}

function resolveVerification({
  partnerSpot,
  venueOwned,
  creatorName,
}: ManagedEvent): PulseVerificationStatus {
  if (partnerSpot || venueOwned) return 'venue_verified';
  return creatorName ? 'creator_verified' : 'community_verified';
}

function describeMomentum(event: ManagedEvent): string {
  const { promotedEvent, communityEvent } = PULSE_SOURCE_LABELS;
  if (event.promoted) return t('copy.builders.pulsePromotedMomentum', { label: promotedEvent });
  if (event.venueOwned) return formatVenueUpdateActivity(event.venueName);

  const host = event.hostName || event.creatorName;
  return host
    ? formatHostedByActivity(host)
    : t('copy.builders.pulseCommunityTrending', { label: communityEvent });
}

export function mapManagedEventToPulseCard(event: ManagedEvent): PulseCard {
  const { id, rsvpCount = 0, hereNowCount = 0, viewCount = 0, activityCount = 0 } = event;
  const counts = { goingCount: rsvpCount, hereNowCount, viewCount };
  const isLive = LIVE_STATUSES.has(event.status);
  const isTrending =
    event.promoted === true || activityCount >= TRENDING_FROM.activities || rsvpCount >= TRENDING_FROM.rsvps;
  const score = resolvePulseScore({ ...counts, startsAt: event.startTime, isLive }, null, { id });
  const isEstimate = score.source === 'estimate';

  return {
    ...counts,
    id: `create_card_${id}`,
    eventId: id,
    title: event.title,
    category: normalizePulseCategory(event.category),
    activityText: describeMomentum(event),
    imageUrl: event.imageUrl,
    venueName: event.venueName,
    city: event.city,
    cityKey: event.cityKey,
    timeZone: event.timeZone,
    startsAt: event.startTime,
    endsAt: event.endTime,
    neighborhood: event.neighborhood,
    isLive,
    isTrending,
    isHot: isEstimate && isLive && score.value >= HOT_FROM_SCORE,
    pulseScore: { ...score, trend: isEstimate && isTrending ? 'up' : 'flat' },
    verificationStatus: resolveVerification(event),
    trustBadge: event.trustBadge,
    sourceType: resolveSourceType(event),
    hostName: event.hostName,
    creatorName: event.creatorName,
  };
}
