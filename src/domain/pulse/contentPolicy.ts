/*
 * Works out which actions on a post to offer, from the member's role and the events and venues
 * tied to them. `buildPulsePolicyActor` turns a session into an actor, which the other exported
 * functions take as their first argument. The rights build on each other: whoever may moderate may
 * also post as any venue, whoever may post as the venue may hide, and whoever may hide may ask for
 * removal. Roles below moderator also need the event or venue in their own lists.
 */
import { isKeyOf } from '@/core/values/read';

// What to offer a member. The database decides what they may really do.

export type PulsePolicyRole =
  | 'guest'
  | 'authenticated_user'
  | 'admin'
  | 'moderator'
  | 'venue_manager'
  | 'event_owner'
  | 'host'
  | 'promoter'
  | 'creator';

type Ties = Partial<
  Record<'managedEventIds' | 'managedVenueIds' | 'rsvpEventIds' | 'checkedInEventIds', readonly string[]>
>;

export type PulsePolicyActor = Ties & { role: PulsePolicyRole; isAuthenticated: boolean; userId?: string };
export type PulsePolicyTarget = { eventId?: string; venueId?: string };
export type PulseContentVisibility = 'public' | 'event_only' | 'private';

export type PulsePostPermissionReason =
  | 'auth_required'
  | 'moderation_privileged'
  | 'event_manager'
  | 'venue_manager'
  | 'attendee_allowed'
  | 'event_membership_required';

const POLICY_ROLE_BY_ACCOUNT_ROLE = {
  founder: 'admin',
  admin: 'admin',
  venue_owner: 'venue_manager',
  creator: 'creator',
  promoter: 'promoter',
} as const;

const HOST_ROLES: PulsePolicyRole[] = ['event_owner', 'host'];
const PUBLISHER_ROLES: PulsePolicyRole[] = [...HOST_ROLES, 'creator', 'promoter'];

/**
 * A missing id or a missing list gives false, so a post without an event is never taken for one
 * that the actor manages.
 */
const lists = (ids: readonly string[] = [], id?: string) => id !== undefined && ids.includes(id);
/**
 * Checks the sign-in as well as the role, so a role on a signed-out actor gives no rights.
 */
const hasRole = (actor: PulsePolicyActor, roles: PulsePolicyRole[]) =>
  actor.isAuthenticated && roles.includes(actor.role);

export function buildPulsePolicyActor(
  session: { isAuthenticated: boolean; role?: string; userId?: string | null },
  { profileRole, ...ties }: Ties & { profileRole?: string | null } = {},
): PulsePolicyActor {
  // The ties are dropped too, so a guest never carries events or venues from an earlier session.
  if (!session.isAuthenticated) return { role: 'guest', isAuthenticated: false };

  // The profile's role wins over the session's. For example, `founder` becomes `admin`, and a role
  // that isn't in the table becomes `authenticated_user`.
  const accountRole = profileRole ?? session.role;
  const role = isKeyOf(POLICY_ROLE_BY_ACCOUNT_ROLE, accountRole)
    ? POLICY_ROLE_BY_ACCOUNT_ROLE[accountRole]
    : 'authenticated_user';
  return { ...ties, role, isAuthenticated: true, userId: session.userId ?? undefined };
}

export function canModeratePulseContent(actor: PulsePolicyActor): boolean {
  return hasRole(actor, ['admin', 'moderator']);
}

export function canPostAsVenue(actor: PulsePolicyActor, venueId?: string): boolean {
  return (
    canModeratePulseContent(actor) ||
    (hasRole(actor, ['venue_manager']) && lists(actor.managedVenueIds, venueId))
  );
}

export function canPostAsCreator(actor: PulsePolicyActor, eventId?: string): boolean {
  return (
    canModeratePulseContent(actor) ||
    (hasRole(actor, PUBLISHER_ROLES) && lists(actor.managedEventIds, eventId))
  );
}

export function canHidePulseContent(
  actor: PulsePolicyActor,
  { eventId, venueId }: PulsePolicyTarget,
): boolean {
  // Creators and promoters are left out on purpose of the role list: managing the event lets them
  // ask for removal, but not hide.
  return (
    canPostAsVenue(actor, venueId) || (hasRole(actor, HOST_ROLES) && lists(actor.managedEventIds, eventId))
  );
}

export function canRequestPulseContentRemoval(actor: PulsePolicyActor, target: PulsePolicyTarget): boolean {
  return canHidePulseContent(actor, target) || canPostAsCreator(actor, target.eventId);
}

export function canReportEventContent(actor: PulsePolicyActor): boolean {
  return actor.isAuthenticated;
}

export function canReportPulseContent(
  actor: PulsePolicyActor,
  content: { status?: string; moderation?: { moderationStatus?: string } } = {},
): boolean {
  // The moderation status is read only if `status` is missing. Content with neither can be
  // reported by a signed-in member.
  const status = content.status ?? content.moderation?.moderationStatus;
  return canReportEventContent(actor) && status !== 'removed' && status !== 'deleted';
}

export function getPulseContentVisibility(
  actor: PulsePolicyActor,
  requested: PulseContentVisibility = 'public',
): PulseContentVisibility {
  // A guest gets `public` whatever was requested. After that only a `private` request can change:
  // it becomes `event_only` for a plain member or a venue manager, and stays for moderators and
  // publishers.
  if (!actor.isAuthenticated) return 'public';
  const mayKeepPrivate = canModeratePulseContent(actor) || hasRole(actor, PUBLISHER_ROLES);
  return requested === 'private' && !mayKeepPrivate ? 'event_only' : requested;
}
