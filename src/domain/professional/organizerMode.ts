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
export type OrganizerModeStage = (typeof ORGANIZER_MODE_STAGES)[number];

export const ORGANIZER_STAGE_COPY: Record<OrganizerModeStage, { title: string; detail: string }> = {
  person: {
    title: 'Normal user',
    detail: 'Your personal profile stays yours. Organizer Mode is a role on the same account.',
  },
  claim: {
    title: 'Claim or create',
    detail:
      'Claim an organizer profile or create a promoter profile. A pending claim does not open the desk.',
  },
  verification: {
    title: 'Verification',
    detail: 'Oravine approval is its own step. A live profile is not a verification.',
  },
  unlocked: { title: 'Organizer Mode', detail: 'Public page and private desk are the same identity.' },
  managing: {
    title: 'Create and manage events',
    detail: 'Upcoming events, ticket links, and the schedule hang off this profile.',
  },
  audience: { title: 'Build audience', detail: 'Followers and announcements carry into the next event.' },
};

export const ORGANIZER_DESK_SECTIONS = [
  { id: 'overview', title: 'Overview' },
  { id: 'events', title: 'Events' },
  { id: 'audience', title: 'Audience' },
  { id: 'updates', title: 'Updates' },
  { id: 'analytics', title: 'Analytics' },
  { id: 'profile', title: 'Public Profile' },
] as const;

export const ORGANIZER_PUBLIC_SURFACES = [
  { id: 'profile', title: 'Profile', detail: 'The public page people follow.' },
  { id: 'upcoming', title: 'Upcoming events', detail: 'What you are putting on next.' },
  { id: 'tickets', title: 'Ticket links', detail: 'Ticket actions on those events.' },
  { id: 'followers', title: 'Followers', detail: 'People who follow this profile.' },
  { id: 'scenes', title: 'Posts / Scenes', detail: 'Updates published as this profile.' },
  {
    id: 'announcements',
    title: 'Announcements',
    detail: 'Broadcasts to followers, separate from a single event chat.',
  },
  {
    id: 'schedule',
    title: 'Event schedule',
    detail: 'Hosting this week, dropped automatically after it passes.',
  },
] as const;

export const ORGANIZER_LOOP = [
  { id: 'promote', title: 'Create or promote an event', action: 'create' },
  { id: 'engage', title: 'People view, save, RSVP, and share', action: null },
  { id: 'pulse', title: 'Canonical Pulse detects momentum', action: 'pulse' },
  { id: 'map', title: 'Map shows where that activity is', action: 'map' },
  { id: 'discover', title: 'More people discover it', action: null },
  { id: 'analytics', title: 'You see analytics and audience', action: 'analytics' },
  { id: 'next', title: 'The next event starts from that audience', action: 'create' },
] as const;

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

/** What is coming, the soonest first, and then the past from the latest on. */
export function selectOrganizerPerformanceEvents<Event extends { startsAt: string | null }>(
  events: readonly Event[],
  now: number = Date.now(),
  limit = 8,
): Event[] {
  const timed = events.map((event) => ({ event, startsAt: parseInstant(event.startsAt) ?? 0 }));
  const upcoming = timed
    .filter(({ startsAt }) => startsAt >= now)
    .sort((first, second) => first.startsAt - second.startsAt);
  const others = timed
    .filter(({ startsAt }) => startsAt < now)
    .sort((first, second) => second.startsAt - first.startsAt);
  return [...upcoming, ...others].slice(0, limit).map(({ event }) => event);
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
