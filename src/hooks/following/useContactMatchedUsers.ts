import { useEffect, useState } from 'react';

import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import {
  discoverFriendsFromDeviceContacts,
  getStoredContactsPermissionStatus,
  isContactDiscoveryEnabled,
} from '@/services/social/contacts/contactMatching';

/** Finds members among the device's contacts. Never asks for permission. If the lookup fails, the list is empty. */
export function useContactMatchedUsers() {
  const memberId = useConfirmedMemberId();
  const [isGranted, setGranted] = useState(false);
  useEffect(() => {
    if (memberId && isContactDiscoveryEnabled())
      void getStoredContactsPermissionStatus().then((status) => setGranted(status === 'granted'));
  }, [memberId]);

  const { data, isLoading } = useScopedRead(isGranted ? memberId : null, discoverFriendsFromDeviceContacts);
  return { users: data ?? [], isLoading };
}
