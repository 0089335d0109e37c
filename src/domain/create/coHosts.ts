/*
 * Keeps the co-hosts of a draft in two forms, a list of people and a text of comma-separated
 * names, and converts between them. Reading prefers the people and falls back to the names, while
 * writing derives the names from the people, so both forms agree after each write. Adding and
 * removing return new arrays and leave the given list unchanged. The remaining functions use the
 * list to hide candidates who are already chosen and to collect the account ids of the hosts.
 */
import { trimToEmpty, trimToUndefined } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { unique } from '@/core/values/lists';

/** Including the owner. */
export const MAX_CREATE_EVENT_HOSTS = 4;
export const MAX_CREATE_EVENT_COHOSTS = MAX_CREATE_EVENT_HOSTS - 1;

export type CreateCoHostPerson = {
  /** Empty for a person who is known by name only. */
  userId: string;
  displayName: string;
  avatarUrl?: string;
};

type MaybeList = readonly CreateCoHostPerson[] | undefined;
type CoHostFields = { coHostPeople?: CreateCoHostPerson[]; coHosts?: string };

const nameKey = (name: string | undefined) => trimToEmpty(name).replace(/^@/, '').toLowerCase();

export function parseCreateCoHosts(text: string | undefined): string[] {
  return trimToEmpty(text)
    .split(',')
    .map((name) => name.trim())
    .filter(Boolean);
}

export function serializeCreateCoHosts(names: readonly string[]): string {
  return names
    .map((name) => name.trim())
    .filter(Boolean)
    .join(', ');
}

/**
 * The names are read only if the list of people is empty. A list whose people all have blank names
 * therefore gives an empty result, not the names from the text.
 */
export function resolveCreateCoHostPeople({
  coHostPeople = [],
  coHosts,
}: CoHostFields): CreateCoHostPerson[] {
  return coHostPeople.length > 0
    ? coHostPeople.filter((person) => person.displayName.trim())
    : parseCreateCoHosts(coHosts).map((displayName) => ({ userId: '', displayName }));
}

export function serializeCreateCoHostPeople(people: CreateCoHostPerson[]): Required<CoHostFields> {
  return {
    coHostPeople: people,
    coHosts: serializeCreateCoHosts(people.map(({ displayName }) => displayName)),
  };
}

export function canAddCreateCoHostPeople(people: readonly CreateCoHostPerson[]): boolean {
  return people.length < MAX_CREATE_EVENT_COHOSTS;
}

export function addCreateCoHostPerson(
  people: MaybeList = [],
  person: CreateCoHostPerson,
): CreateCoHostPerson[] {
  const userId = person.userId.trim();
  const displayName = person.displayName.trim();
  const isListed = people.some(
    (listed) =>
      listed.userId.trim().toLowerCase() === userId.toLowerCase() ||
      nameKey(listed.displayName) === nameKey(displayName),
  );
  // A refused person causes no error: the caller gets an unchanged copy. With three co-hosts
  // listed, a fourth is refused here.
  if (!userId || !displayName || isListed || !canAddCreateCoHostPeople(people)) return [...people];

  const avatarUrl = trimToUndefined(person.avatarUrl);
  return [...people, { userId, displayName, ...(avatarUrl && { avatarUrl }) }];
}

/**
 * An index outside the list removes nobody.
 */
export function removeCreateCoHostPerson(people: MaybeList = [], index: number): CreateCoHostPerson[] {
  return people.filter((_, position) => position !== index);
}

export function filterCreateCoHostCandidates<
  Candidate extends { userId: string; displayName: string; username?: string },
>(candidates: readonly Candidate[], coHosts: string | undefined, people: MaybeList = []): Candidate[] {
  const ids = people.map((person) => person.userId.trim()).filter(Boolean);
  // Empty keys must go, because a candidate without a username also has the key "" and would be
  // hidden by a match.
  const names = (
    people.length > 0 ? people.map(({ displayName }) => displayName) : parseCreateCoHosts(coHosts)
  )
    .map(nameKey)
    .filter(Boolean);
  return candidates.filter(
    ({ userId, displayName, username }) =>
      !ids.includes(userId) && !names.includes(nameKey(displayName)) && !names.includes(nameKey(username)),
  );
}

export function listedEventHostUserIds({
  ownerUserId,
  people = [],
}: {
  ownerUserId: string;
  people?: readonly CreateCoHostPerson[];
}): string[] {
  // People known by name only have an empty id, which is dropped here together with the owner's
  // id.
  return unique(people.map(({ userId }) => userId.trim())).filter(
    (userId) => isUuid(userId) && userId !== ownerUserId.trim(),
  );
}
