import { withReadTimeout } from '@/core/backend/readTimeout';
import { PROMOTER_ORGANIZER_BETA_FLAG } from '@/domain/professional/professionalHomes';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { hasPilotEntitlement } from '@/services/professional/professionalHomes';

/** If `error` is true, the app doesn't know whether the member has access. */
export function usePilotEntitlement(flagKey: string = PROMOTER_ORGANIZER_BETA_FLAG) {
  const check = useScopedRead(useSessionOwnerId() && flagKey, () =>
    withReadTimeout(hasPilotEntitlement(flagKey), 'entitlement_timeout'),
  );
  return {
    loading: check.isLoading,
    entitled: check.data === true,
    error: check.error !== undefined,
    retry: () => void check.reload(),
  };
}
