import { currentTime } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';

import type { EntityAnalytics } from './entityAnalytics';
import type { OrganizerPublicProfile, PromoterEntity } from './professionalIdentities';

export type OrganizerDeskMembership = Pick<
  OrganizerPublicProfile,
  'entityId' | 'entityType' | 'name' | 'isVerified'
> & { organizerId: string };

export type OrganizerDeskIdentity = {
  entityId: string;
  entityType: string;
  name: string;
  verified: boolean;
  viaMembership: boolean;
};

/** Figures for the last 30 days. But `followers` is the total, and `eventCount` includes upcoming events. */
export type OrganizerPrivateDesk = Record<
  | 'rsvps'
  | 'saves'
  | 'ticketClicks'
  | 'views'
  | 'audienceGrowth'
  | 'followers'
  | 'announcements'
  | 'eventCount',
  number | null
>;

export function selectOrganizerDeskIdentity(
  actingAs: { kind: string; entityId?: string } | null | undefined,
  promoter: Pick<PromoterEntity, 'id' | 'name' | 'isVerified'> | null,
  memberships: readonly OrganizerDeskMembership[],
): OrganizerDeskIdentity | null {
  if (actingAs?.kind !== 'entity') return null;
  if (promoter && promoter.id === actingAs.entityId)
    return {
      entityId: promoter.id,
      entityType: 'promoter',
      name: promoter.name,
      verified: promoter.isVerified,
      viaMembership: false,
    };

  const membership = memberships.find(({ entityId }) => entityId === actingAs.entityId);
  if (!membership) return null;
  const { entityId, entityType, name, isVerified } = membership;
  return { entityId, entityType, name, verified: isVerified, viaMembership: true };
}

export function buildOrganizerPrivateDesk(
  analytics: EntityAnalytics | null,
  eventCount: number | null,
): OrganizerPrivateDesk {
  return {
    rsvps: analytics && goingRsvpCount(analytics.rsvpCounts),
    saves: analytics && analytics.saves,
    ticketClicks: analytics && analytics.ticketClicks,
    views: analytics && analytics.eventViews,
    audienceGrowth: analytics && analytics.newFollowers,
    followers: analytics && analytics.followerCount,
    announcements: analytics && analytics.promoterUpdatesPublished,
    eventCount,
  };
}

export function selectOrganizerPerformanceEvents<
  Event extends { startsAt: string | null; endsAt?: string | null },
>(events: readonly Event[], now: number = currentTime(), limit = 8): Event[] {
  const timed = events.map((event) => {
    const startsAt = parseInstant(event.startsAt) ?? 0;
    return { event, startsAt, isOver: (parseInstant(event.endsAt) ?? startsAt) < now };
  });
  const upcoming = timed
    .filter(({ isOver }) => !isOver)
    .sort((first, second) => first.startsAt - second.startsAt);
  const others = timed
    .filter(({ isOver }) => isOver)
    .sort((first, second) => second.startsAt - first.startsAt);
  return [...upcoming, ...others].slice(0, limit).map(({ event }) => event);
}

export function selectUpcomingPulseEvents<Event extends { startsAt: string | null; takesPlace?: boolean }>(
  events: readonly Event[],
  now: number = currentTime(),
  limit = 10,
): Event[] {
  const upcoming = events.filter(
    ({ startsAt, takesPlace = true }) => takesPlace && (parseInstant(startsAt) ?? -Infinity) >= now,
  );
  return selectOrganizerPerformanceEvents(upcoming, now, limit);
}

export function goingRsvpCount(counts: Record<string, number> | null | undefined): number {
  return counts?.going ?? 0;
}
