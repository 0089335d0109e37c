import { useIsFocused } from 'expo-router';

import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import {
  fetchVenuePromoAccess,
  submitVenuePromoAccessRequest,
} from '@/services/professional/venuePromoAccess';

export function useVenuePromoAccess() {
  const userId = useSessionOwnerId();
  const access = useScopedRead(userId, fetchVenuePromoAccess, { isInView: useIsFocused() });

  async function requestAccess(notes: string) {
    const result = await submitVenuePromoAccessRequest(notes);
    if (result.ok) await access.reload();
    return result;
  }

  return {
    isLoading: access.status === 'loading',
    hasFailed: access.status === 'failed',
    isAuthenticated: userId !== null,
    canCreate: access.data?.allowed === true,
    hasPendingRequest: access.data?.hasPendingRequest === true,
    grant: access.data?.grant ?? null,
    requestAccess,
    refresh: () => void access.reload(),
  };
}
