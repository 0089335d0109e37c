/*
 * Decides who may open, share or invite to an event, starting from a single resolved visibility.
 * Hosts and guests can open an event whatever its visibility, and signed-in members can also open
 * unlisted and demo events. The check for the private event screen handles demo ids itself and
 * leaves other events to the same viewing rule.
 */
import type { WatchEventRow } from '../watchEventRow';
import {
  normalizeCreateEventVisibility,
  pickCreateVisibilityFromRow,
  visibilityFromAudienceTags,
  type EventVisibility,
} from './eventVisibility';

export interface EventAccessSubject {
  row?: WatchEventRow | null;
  audienceTags?: readonly string[] | null;
  visibility?: string | null;
  eventId?: string | null;
  creatorId?: string | null;
  hostUserId?: string | null;
}

/** The app only uses this to decide what to show. The database enforces access. */
export interface EventViewerAccess {
  userId?: string | null;
  isAuthenticated?: boolean;
  isHost?: boolean;
  isCoHost?: boolean;
  isInvited?: boolean;
  isApprovedAttendee?: boolean;
  hasRsvp?: boolean;
}

export const DEMO_PRIVATE_EVENT_IDS: readonly string[] = ['evt_private_demo', 'private-watchparty-nyc'];

export function isDemoPrivateEventId(eventId: string | null | undefined): boolean {
  return DEMO_PRIVATE_EVENT_IDS.includes(eventId ?? '');
}

export function isHostingViewer(viewer: EventViewerAccess): boolean {
  return Boolean(viewer.isHost || viewer.isCoHost);
}

export function isGuestViewer(viewer: EventViewerAccess): boolean {
  // Any one of these is enough to open an event. The exact address of a home takes more, namely
  // `isApprovedAttendee`.
  return Boolean(viewer.isApprovedAttendee || viewer.isInvited || viewer.hasRsvp);
}

export function resolveEventVisibility(subject: EventAccessSubject): EventVisibility {
  // A row decides alone. The subject's own tags and visibility aren't read, even if the row says
  // nothing about visibility.
  if (subject.row) return pickCreateVisibilityFromRow(subject.row);
  return (
    visibilityFromAudienceTags(subject.audienceTags) ?? normalizeCreateEventVisibility(subject.visibility)
  );
}

export function canViewEvent(subject: EventAccessSubject, viewer: EventViewerAccess): boolean {
  const visibility = resolveEventVisibility(subject);
  if (visibility === 'public' || isHostingViewer(viewer) || isGuestViewer(viewer)) return true;
  const isOpenToMembers = visibility === 'unlisted' || isDemoPrivateEventId(subject.eventId);
  // A sign-in state that is missing counts as signed out.
  return isOpenToMembers && viewer.isAuthenticated === true;
}

/** Members are invited to a private event instead. */
export function canShareEvent(subject: EventAccessSubject): boolean {
  return resolveEventVisibility(subject) !== 'private';
}

export function canInviteToPrivateEvent(subject: EventAccessSubject, viewer: EventViewerAccess): boolean {
  return isHostingViewer(viewer) || canShareEvent(subject);
}

export function shouldShowPrivateEventGate(
  eventId: string,
  isAuthenticated: boolean,
  subject?: EventAccessSubject | null,
  viewer?: EventViewerAccess | null,
): boolean {
  // For demo events signing in is enough, whatever the subject or the viewer says.
  if (isDemoPrivateEventId(eventId)) return !isAuthenticated;
  // Without a subject there is nothing to judge, so the screen stays away. The arguments are
  // spread last, so they replace an id or sign-in state that the objects already carry.
  return subject ? !canViewEvent({ ...subject, eventId }, { ...viewer, isAuthenticated }) : false;
}
