/*
 * Cleans a mixed list of host candidates into one ranked list without repeats, and works out which
 * check-ins are still running. People with an account are merged by id and come first; organizers
 * known only by name follow, unless a member already has that name. The check-in functions share
 * one expiry calculation, so the list of present people and the time of the next change agree. No
 * state is kept, and the current time can be passed in.
 */
import { firstNonBlank, trimToLowerCase, trimToNull } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';
import { uniqueBy } from '@/core/values/lists';
import type { EventAttendee } from '@/domain/events/social/eventAttendee';
import type { ListedMember } from '@/domain/profile/listedMember';

/**
 * The order is the ranking. An earlier role wins when a person is listed twice, so moving an entry
 * changes which role is shown.
 */
const ROLES_BY_RANK = ['creator', 'host', 'promoter', 'organizer'] as const;

export type EventHostRole = (typeof ROLES_BY_RANK)[number];

export type EventRoomHost = Omit<ListedMember, 'userId'> & {
  /** Null for an organizer with only a name. */
  userId: string | null;
  role: EventHostRole;
};

export type HostCandidate = Partial<Omit<EventRoomHost, 'displayName'>> & {
  displayName?: string | null;
  role: EventHostRole;
};

export type EventRoomPeopleLists = {
  going: EventAttendee[];
  interested: EventAttendee[];
  hereNow: EventAttendee[];
  hosts: EventRoomHost[];
  /** The number of people who are missing from each list, because the viewer may not see them. */
  unnamed: { going: number; interested: number; hereNow: number };
};

export function mapEventHostRole(role: string | null | undefined): EventHostRole {
  const word = trimToLowerCase(role);
  // A missing or unknown word becomes `host`, while " Owner " becomes `creator`.
  return word === 'owner' ? 'creator' : (ROLES_BY_RANK.find((known) => known === word) ?? 'host');
}

function toHost(candidate: HostCandidate): EventRoomHost[] {
  const displayName = firstNonBlank(candidate.displayName, candidate.username);
  // The empty array makes `flatMap` drop a candidate who has neither name.
  if (!displayName) return [];
  return [
    {
      userId: trimToNull(candidate.userId),
      displayName,
      username: trimToNull(candidate.username),
      avatarUrl: trimToNull(candidate.avatarUrl),
      isVerified: candidate.isVerified === true,
      role: candidate.role,
    },
  ];
}

const byRank = (a: EventRoomHost, b: EventRoomHost) =>
  ROLES_BY_RANK.indexOf(a.role) - ROLES_BY_RANK.indexOf(b.role);
const nameKey = ({ displayName }: EventRoomHost) => displayName.toLowerCase();

export function resolveEventRoomHosts(candidates: readonly HostCandidate[]): EventRoomHost[] {
  const hosts = candidates.flatMap(toHost);
  // The first sort must come before `uniqueBy`, so that a person who is both promoter and creator
  // stays as creator. The second sort adds the order by name within a role.
  const members = uniqueBy(hosts.filter(({ userId }) => userId).sort(byRank), ({ userId }) => userId).sort(
    (a, b) => byRank(a, b) || a.displayName.localeCompare(b.displayName),
  );
  const memberNames = new Set(members.map(nameKey));
  const others = hosts.filter((host) => !host.userId && !memberNames.has(nameKey(host)));
  return [...members, ...uniqueBy(others, nameKey)];
}

/**
 * The 0 makes an unreadable expiry, or any status but `here`, count as long past.
 */
const expiryOf = ({ status, expiresAt }: EventAttendee) =>
  (status === 'here' && parseInstant(expiresAt)) || 0;

export function filterActiveEventCheckins(
  people: readonly EventAttendee[],
  nowMs = currentTime(),
): EventAttendee[] {
  return people.filter((person) => expiryOf(person) > nowMs);
}

export function nextEventCheckinExpiryMs(
  people: readonly EventAttendee[],
  nowMs = currentTime(),
): number | null {
  const expiries = filterActiveEventCheckins(people, nowMs).map(expiryOf);
  // `Math.min()` without arguments is `Infinity`, so an empty list needs its own answer.
  return expiries.length > 0 ? Math.min(...expiries) : null;
}
