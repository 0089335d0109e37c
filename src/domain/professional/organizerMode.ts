import { parseInstant } from '@/core/time/instants';

import type { EntityAnalytics } from './entityAnalytics';
import type { OrganizerPublicProfile, PromoterEntity } from './professionalIdentities';

/** From a member with no profile to one with an audience. */
export const ORGANIZER_MODE_STAGES = [
  'person',
  'claim',
  'verification',
  'unlocked',
  'managing',
  'audience',
] as const;
type OrganizerModeStage = (typeof ORGANIZER_MODE_STAGES)[number];

/** The parts of a desk. */
export const ORGANIZER_DESK_SECTIONS = [
  'overview',
  'events',
  'audience',
  'updates',
  'analytics',
  'profile',
] as const;
export type OrganizerDeskSection = (typeof ORGANIZER_DESK_SECTIONS)[number];

/** What the public sees of an organizer. */
export const ORGANIZER_PUBLIC_SURFACES = [
  'profile',
  'upcoming',
  'tickets',
  'followers',
  'scenes',
  'announcements',
  'schedule',
] as const;

/** How one event leads to the next, with what the organizer can do about it. */
export const ORGANIZER_LOOP = [
  { id: 'promote', action: 'create' },
  { id: 'engage', action: null },
  { id: 'pulse', action: 'pulse' },
  { id: 'map', action: 'map' },
  { id: 'discover', action: null },
  { id: 'analytics', action: 'analytics' },
  { id: 'next', action: 'create' },
] as const;
export type OrganizerLoopAction = NonNullable<(typeof ORGANIZER_LOOP)[number]['action']>;

export type OrganizerDeskSnapshot = {
  hasPromoterProfile: boolean;
  promoterVerified: boolean;
  pendingClaimCount: number;
  activeMembershipCount: number;
  upcomingEventCount: number;
  /** Null when no figures could be read. */
  followerCount: number | null;
};

export type OrganizerModeResolution = {
  stage: OrganizerModeStage;
  /** The desk is open. */
  operating: boolean;
  verification: 'none' | 'pending' | 'approved';
};

export type OrganizerDeskMembership = Pick<
  OrganizerPublicProfile,
  'entityId' | 'entityType' | 'name' | 'isVerified'
> & { organizerId: string };

/** The profile whose desk is shown. */
export type OrganizerDeskIdentity = {
  entityId: string;
  entityType: string;
  name: string;
  verified: boolean;
  viaMembership: boolean;
};

/** Figures of the last 30 days. Null is a missing value, shown as a dash. */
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

export type OrganizerPulseState =
  | { state: 'unavailable' }
  | { state: 'missing' }
  | { state: 'score'; score: number };

export function organizerModeEntryVisible(entitled: boolean): boolean {
  return entitled;
}

export function organizerStageIndex(stage: string): number {
  return ORGANIZER_MODE_STAGES.findIndex((candidate) => candidate === stage);
}

export function resolveOrganizerMode(desk: OrganizerDeskSnapshot): OrganizerModeResolution {
  const isMember = desk.activeMembershipCount > 0;
  if (!desk.hasPromoterProfile && !isMember)
    return desk.pendingClaimCount > 0
      ? { stage: 'claim', operating: false, verification: 'pending' }
      : { stage: 'person', operating: false, verification: 'none' };
  if (!desk.promoterVerified && !isMember)
    return { stage: 'verification', operating: true, verification: 'pending' };

  const audience = (desk.followerCount ?? 0) > 0 ? 'audience' : 'managing';
  return {
    stage: desk.upcomingEventCount > 0 ? audience : 'unlocked',
    operating: true,
    verification: 'approved',
  };
}

/** Without an identity the member acts as themselves, whatever profiles they own. */
export function snapshotForSelectedDesk({
  identity,
  pendingClaimCount,
  upcomingEventCount,
  followerCount,
}: {
  identity: OrganizerDeskIdentity | null;
  pendingClaimCount: number;
  upcomingEventCount: number;
  followerCount: number | null;
}): OrganizerDeskSnapshot {
  return {
    hasPromoterProfile: identity !== null,
    promoterVerified: Boolean(identity?.verified || identity?.viaMembership),
    pendingClaimCount,
    activeMembershipCount: identity?.viaMembership ? 1 : 0,
    upcomingEventCount: identity ? upcomingEventCount : 0,
    followerCount: identity ? followerCount : null,
  };
}

/** The member's own promoter profile comes before a membership of the same profile. */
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

/** What is on or coming, the soonest first, and then the past from the latest on. */
export function selectOrganizerPerformanceEvents<
  Event extends { startsAt: string | null; endsAt?: string | null },
>(events: readonly Event[], now: number = Date.now(), limit = 8): Event[] {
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

/** What is still to begin and was not called off, the soonest first. */
export function selectUpcomingPulseEvents<Event extends { startsAt: string | null; takesPlace?: boolean }>(
  events: readonly Event[],
  now: number = Date.now(),
  limit = 10,
): Event[] {
  const upcoming = events.filter(
    ({ startsAt, takesPlace = true }) => takesPlace && (parseInstant(startsAt) ?? -Infinity) >= now,
  );
  return selectOrganizerPerformanceEvents(upcoming, now, limit);
}

export function organizerPulsePresentation({
  readFailed,
  score,
}: {
  readFailed: boolean;
  score: number | null | undefined;
}): OrganizerPulseState {
  if (readFailed) return { state: 'unavailable' };
  return typeof score === 'number' && Number.isFinite(score)
    ? { state: 'score', score }
    : { state: 'missing' };
}

export function organizerEventPulse(
  eventId: string,
  pulseByEventId: ReadonlyMap<string, number> | null,
  unavailable: boolean,
): OrganizerPulseState {
  return organizerPulsePresentation({ readFailed: unavailable, score: pulseByEventId?.get(eventId) });
}

export function goingRsvpCount(counts: Record<string, number> | null | undefined): number {
  return counts?.going ?? 0;
}
