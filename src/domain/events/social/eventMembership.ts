/**
 * Gathers the ids of the events a user is tied to into one set for each kind of tie, plus a set
 * that joins them. Membership and the total are read from the joined set, so an event that is both
 * saved and hosted counts once. Lists that are left out count as empty.
 */
export type UserEventMembership = Readonly<
  Record<MembershipList | 'allInteractedEventIds', ReadonlySet<string>>
>;

type MembershipList = 'rsvpEventIds' | 'savedEventIds' | 'hostedEventIds' | 'followedEventIds';

export function buildUserEventMembership({
  rsvpEventIds = [],
  savedEventIds = [],
  hostedEventIds = [],
  followedEventIds = [],
}: Partial<Record<MembershipList, readonly string[]>>): UserEventMembership {
  return {
    rsvpEventIds: new Set(rsvpEventIds),
    savedEventIds: new Set(savedEventIds),
    hostedEventIds: new Set(hostedEventIds),
    followedEventIds: new Set(followedEventIds),
    allInteractedEventIds: new Set([
      ...rsvpEventIds,
      ...savedEventIds,
      ...hostedEventIds,
      ...followedEventIds,
    ]),
  };
}

export const EMPTY_USER_EVENT_MEMBERSHIP = buildUserEventMembership({});

export function countUserEventMembership(membership: UserEventMembership): number {
  return membership.allInteractedEventIds.size;
}

export function isUserEventMember(membership: UserEventMembership, eventId: string | undefined): boolean {
  return eventId !== undefined && membership.allInteractedEventIds.has(eventId);
}
