import { useEffect, useState } from 'react';

import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import {
  discoverFriendsFromDeviceContacts,
  getStoredContactsPermissionStatus,
  isContactDiscoveryEnabled,
} from '@/services/social/contacts/contactMatching';

/** Never asks for permission. */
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
