import { useIsFocused } from 'expo-router';

import { withReadTimeout } from '@/core/backend/readTimeout';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchMyProfileClaims, type ProfileClaim } from '@/services/professional/entityClaims';
import { fetchMyOrganizerClaims } from '@/services/professional/organizationClaims';

/** A request to own a profile, or to work for an organizer that already has an owner. */
export type ProfessionalClaim = ProfileClaim & { kind: 'profile' | 'access' };

async function readClaims(): Promise<BackendResult<ProfessionalClaim[]>> {
  const [profiles, access] = await Promise.all([fetchMyProfileClaims(), fetchMyOrganizerClaims()]);
  if (!profiles.ok) return profiles;
  if (!access.ok) return access;
  const claims: ProfessionalClaim[] = [
    ...profiles.data.map((claim) => ({ ...claim, kind: 'profile' as const })),
    ...access.data.map(({ id, status, createdAt, organizerName }) => ({
      id,
      status,
      createdAt,
      name: organizerName,
      kind: 'access' as const,
    })),
  ];
  return createBackendSuccess(
    claims.sort((first, second) => second.createdAt.localeCompare(first.createdAt)),
  );
}

export function useProfessionalClaims(isEnabled = true) {
  const userId = useSessionOwnerId();
  return useScopedRead(isEnabled ? userId : null, () => withReadTimeout(readClaims(), 'claims_timeout'), {
    isInView: useIsFocused(),
  });
}
