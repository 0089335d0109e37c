import { useMemo } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  describeFoundPerson,
  matchesMessageSearchQuery,
  mergeMessageSearchUsers,
} from '@/domain/messages/messagePeople';
import { useMessageContacts } from '@/hooks/messages/useMessageContacts';

import { useDiscoverableUserSearch } from './useDiscoverableUserSearch';

const MIN_LENGTH = 2;

export function useUserSearch(typed: string, limit = 20) {
  const { t } = useAppTranslation();
  const query = typed.trim();
  const isSearching = query.length >= MIN_LENGTH;
  const contacts = useMessageContacts();
  const { recent, mutual, followed, isEligible } = contacts;
  const search = useDiscoverableUserSearch(query, limit);
  const { profiles } = search;

  const users = useMemo(() => {
    if (!isSearching) return mutual;
    const known = mergeMessageSearchUsers(recent, mutual, followed);
    const found = profiles.map((profile) => describeFoundPerson(profile, t)).filter(isEligible);
    return mergeMessageSearchUsers(
      known.filter((person) => matchesMessageSearchQuery(person, query)),
      found,
    );
  }, [followed, isEligible, isSearching, mutual, profiles, query, recent, t]);

  return {
    users,
    contacts,
    isSearching,
    isLoading: isSearching ? search.isLoading : contacts.isLoading,
    hasFailed: isSearching ? search.error !== null : contacts.hasFailed,
    async reload() {
      search.refresh();
      await contacts.reload();
    },
  };
}
