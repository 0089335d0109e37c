/*
 * Builds and searches the list of people a member can pick to write to. Recent direct chats and
 * profiles found by the backend are both turned into `MessageSearchUser`, so the lists can be
 * merged by user id and matched against a query in the same way. The functions keep no state.
 */
import type { Translate } from '@i18n/translationKey';

import { foldText } from '@/core/text/fold';
import { uniqueBy } from '@/core/values/lists';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { resolveTeamLabel } from '@/domain/search/peopleSearch';
import type { DiscoverableProfile } from '@/domain/social/people';

import type { Conversation } from './conversation';

export type MessageSearchUser = {
  userId: string;
  displayName: string;
  username?: string | null;
  avatarUrl?: string | null;
  isVerified?: boolean;
  /** Set for people whom the backend found: true if the member may write to them. */
  canMessage?: boolean;
  /** A few words about the person. Some are in English, such as "Recent chat", and are translated when shown. */
  subtitle?: string;
};

export const userIdOf = ({ userId }: MessageSearchUser) => userId;

export function listRecentContacts(conversations: readonly Conversation[]): MessageSearchUser[] {
  // Returning an empty array makes `flatMap` drop group chats and chats without a participant,
  // while the rest keep the order of the conversations.
  return conversations.flatMap(({ type, participants: [other] }) =>
    type === 'direct' && other
      ? {
          userId: other.id,
          displayName: other.displayName,
          username: other.username,
          avatarUrl: other.avatar,
          subtitle: 'Recent chat',
        }
      : [],
  );
}

export function describeFoundPerson(profile: DiscoverableProfile, t: Translate): MessageSearchUser {
  // City and team are taken out here because they are only used for the subtitle; the other
  // profile fields are passed on.
  const { city: storedCity, primaryTeam, ...person } = profile;
  const city = storedCity && localizeStoredCityName(storedCity, null, t);
  const team = resolveTeamLabel(primaryTeam, t);
  // With both a city and a team the subtitle is a full sentence, otherwise whichever of the two
  // exists.
  const subtitle = city && team ? t('following.search.teamFanInCity', { team, city }) : city || team;
  return { ...person, subtitle: subtitle ?? undefined };
}

export function mergeMessageSearchUsers(
  ...lists: readonly (readonly MessageSearchUser[])[]
): MessageSearchUser[] {
  // People without an id are removed first, because they would all share one key and count as the
  // same person.
  return uniqueBy(
    lists.flat().filter(({ userId }) => userId !== ''),
    userIdOf,
  );
}

export function matchesMessageSearchQuery(
  { displayName, username, subtitle }: MessageSearchUser,
  query: string,
): boolean {
  const wanted = foldText(query).replace(/^@+/, '');
  return (
    wanted !== '' &&
    [displayName, username?.replace(/^@/, ''), subtitle].some((text) => foldText(text).includes(wanted))
  );
}
