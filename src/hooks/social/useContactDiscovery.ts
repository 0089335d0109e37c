import { useEffect, useState } from 'react';

import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { subscribeToAppState } from '@/platform/app/appState';
import type { ContactsPermissionStatus } from '@/platform/contacts/contactsTypes';
import {
  type ContactMatchedUser,
  discoverFriendsFromDeviceContacts,
  getStoredContactsPermissionStatus,
  giveContactMatchingConsent,
  isContactsAccessGranted,
  requestContactsPermission,
} from '@/services/social/contacts/contactMatching';

export type ContactDiscoveryPhase =
  | 'checking'
  | 'intro'
  | 'signedOut'
  | 'unavailable'
  | 'denied'
  | 'matching'
  | 'quota'
  | 'failed'
  | 'empty'
  | 'found';

const NO_MATCHES: ContactMatchedUser[] = [];

async function consentAndMatch() {
  const consent = await giveContactMatchingConsent();
  return consent.ok ? discoverFriendsFromDeviceContacts() : consent;
}

/** Reads no contacts until the member agrees here, even if the phone already allows the app to read them. */
export function useContactDiscovery() {
  const memberId = useConfirmedMemberId();
  const [permission, setPermission] = useState<ContactsPermissionStatus | null>(null);
  const [agreedBy, setAgreedBy] = useState<string | null>(null);
  const hasAgreed = memberId !== null && agreedBy === memberId;
  const {
    data: matches,
    error,
    isLoading,
    reload,
  } = useScopedRead(hasAgreed ? memberId : null, consentAndMatch);

  // The member may have changed the permission in the system's settings.
  useEffect(() => {
    const check = () => void getStoredContactsPermissionStatus().then(setPermission);
    check();
    return subscribeToAppState((state) => state === 'active' && check());
  }, []);

  async function allow() {
    const answer = await requestContactsPermission();
    setPermission(answer);
    if (isContactsAccessGranted(answer)) setAgreedBy(memberId);
  }

  function resolvePhase(): ContactDiscoveryPhase {
    if (permission === null) return 'checking';
    if (permission === 'unavailable' || permission === 'denied') return permission;
    if (!memberId) return 'signedOut';
    if (!hasAgreed) return 'intro';
    if (isLoading) return 'matching';
    if (error) return error.code === 'RATE_LIMITED' ? 'quota' : 'failed';
    return matches?.length ? 'found' : 'empty';
  }

  return { phase: resolvePhase(), matches: matches ?? NO_MATCHES, allow, retry: reload };
}
