import { useCallback, useEffect, useState } from 'react';

import type { BackendResult } from '@/core/backend/result';
import { foldText } from '@/core/text/fold';
import {
  buildInviteCandidateSections,
  type InviteCandidate,
  type InvitePerson,
  type InviteReason,
  isSameCoarseCity,
} from '@/domain/event-detail/inviteCandidates';
import { listRecentContacts } from '@/domain/messages/messagePeople';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useConversations } from '@/hooks/messages/useConversations';
import { useBlockedUserIds } from '@/hooks/profile/useBlockedUserIds';
import { useHasSettled } from '@/hooks/reads/useHasSettled';
import { useDebouncedValue } from '@/hooks/search/useDebouncedValue';
import { useSuggestedUsers } from '@/hooks/social/suggestions/useSuggestedUsers';
import { useUserFollows } from '@/hooks/social/useUserFollows';
import { fetchEventRoomHosts } from '@/services/event-room/roomPeople';
import { fetchEventAttendees } from '@/services/events/counts/eventAttendees';
import {
  fetchEventInviteesForInviter,
  fetchPreviouslyInvitedProfilesForInviter,
  searchProfilesForEventInvite,
} from '@/services/events/invites/inviteReads';
import { fetchUserFollowersList } from '@/services/social/followLists';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { useEventDetailScopedResource } from './useEventDetailScopedResource';

const SUGGESTIONS = 12;

const loadFollowers = () => fetchUserFollowersList();
const loadInvitedBefore = () => fetchPreviouslyInvitedProfilesForInviter();
const loadGoing = (eventId: string) => fetchEventAttendees(eventId, 'going');

function useSource<T>(
  eventId: string,
  read: (eventId: string) => Promise<BackendResult<T[]>>,
  scope?: string,
) {
  const load = useCallback(
    async (id: string) => {
      const result = await read(id);
      if (!result.ok) throw new Error('invite_candidates_load_failed');
      return result.data;
    },
    [read],
  );
  return useEventDetailScopedResource<T[]>(eventId, load, [], scope);
}

const because = (reason: InviteReason, person: InvitePerson): InviteCandidate => ({ ...person, reason });

export function useEventInviteCandidates(eventId: string, query: string) {
  const viewerUserId = useSessionOwnerId();
  const viewerCity = useProfileStore((store) => store.profile?.fanPassport.location.city);
  const { blockedUserIds } = useBlockedUserIds();
  const { follows, ensureHydrated, isLoading: areFollowsLoading } = useUserFollows();
  const { conversations, phase } = useConversations();
  const { users: suggested, isLoading: areSuggestionsLoading } = useSuggestedUsers(SUGGESTIONS);
  const searched = useDebouncedValue(query.trim());
  const search = useCallback(() => searchProfilesForEventInvite(searched), [searched]);

  const followers = useSource(eventId, loadFollowers);
  const invited = useSource(eventId, fetchEventInviteesForInviter);
  const invitedBefore = useSource(eventId, loadInvitedBefore);
  const going = useSource(eventId, loadGoing);
  const hosts = useSource(eventId, fetchEventRoomHosts);
  const found = useSource(eventId, search, searched);
  const sources = [followers, invited, invitedBefore, going, hosts, found];
  const isReading = sources.some(({ isLoading }) => isLoading);
  const hasSettled = useHasSettled(
    isReading || areFollowsLoading || phase === 'cold_loading',
    areSuggestionsLoading,
  );

  useEffect(() => {
    void ensureHydrated();
  }, [ensureHydrated]);

  const followed = follows.filter(({ subjectType }) => subjectType === 'user');
  const followedIds = new Set(followed.map(({ subjectKey }) => subjectKey));
  const known = [
    ...followers.value.map((person) =>
      because(followedIds.has(person.userId) ? 'mutual' : 'follower', person),
    ),
    ...followed.map((follow) => because('following', { ...follow, userId: follow.subjectKey })),
    ...listRecentContacts(conversations).map((person) => because('recently_messaged', person)),
    ...invitedBefore.value.map((person) =>
      because('previously_invited', { ...person, userId: person.inviteeId }),
    ),
  ];
  // On a slow connection, the suggestions arrive long after the other people. Adding them then would move the list, so
  // leave them out.
  const [isWithoutSuggestions, setWithoutSuggestions] = useState(false);
  if (hasSettled && areSuggestionsLoading && known.length > 0 && !isWithoutSuggestions)
    setWithoutSuggestions(true);
  const strangers = suggested.map((person) =>
    because(isSameCoarseCity(viewerCity, person.city) ? 'nearby' : 'suggested', person),
  );
  const wanted = foldText(query.trim());
  const candidates = [
    ...(isWithoutSuggestions ? known : [...known, ...strangers]).filter(({ displayName, username }) =>
      foldText(`${displayName} @${username ?? ''}`).includes(wanted),
    ),
    ...found.value.map((person) => because('search', person)),
  ];
  const alreadyInvitedUserIds = new Set(invited.value.map(({ inviteeId }) => inviteeId));

  return {
    sections: buildInviteCandidateSections(hasSettled ? candidates : [], {
      viewerUserId,
      blockedUserIds,
      alreadyInvitedUserIds,
    }),
    hostRoles: new Map(hosts.value.map(({ userId, role }) => [userId, role])),
    alreadyGoingUserIds: new Set(going.value.map(({ userId }) => userId)),
    isLoading: !hasSettled || isReading || areSuggestionsLoading || searched !== query.trim(),
    hasFailed: sources.some(({ hasFailed }) => hasFailed),
    retry: () => sources.forEach(({ reload }) => reload()),
  };
}
