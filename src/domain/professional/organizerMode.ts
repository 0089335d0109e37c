import type { OrganizerDeskIdentity } from './organizerDesk';

export const ORGANIZER_MODE_STAGES = [
  'person',
  'claim',
  'verification',
  'unlocked',
  'managing',
  'audience',
] as const;
type OrganizerModeStage = (typeof ORGANIZER_MODE_STAGES)[number];

export const ORGANIZER_DESK_SECTIONS = [
  'overview',
  'events',
  'audience',
  'updates',
  'analytics',
  'profile',
] as const;
export type OrganizerDeskSection = (typeof ORGANIZER_DESK_SECTIONS)[number];

export const ORGANIZER_PUBLIC_SURFACES = [
  'profile',
  'upcoming',
  'tickets',
  'followers',
  'scenes',
  'announcements',
  'schedule',
] as const;

/** The steps from one event to the next. `action` is null if the organizer has nothing to do in a step. */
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
  followerCount: number | null;
};

export type OrganizerModeResolution = {
  stage: OrganizerModeStage;
  operating: boolean;
  verification: 'none' | 'pending' | 'approved';
};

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
