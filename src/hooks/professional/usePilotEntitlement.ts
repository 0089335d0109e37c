import { PROMOTER_ORGANIZER_BETA_FLAG } from '@/domain/professional/professionalHomes';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { answerInTime } from '@/services/professional/answerInTime';
import { hasPilotEntitlement } from '@/services/professional/professionalHomes';

/** Whether staff let the member into a pilot. An error means that nobody knows, and not that they are out. */
export function usePilotEntitlement(flagKey: string = PROMOTER_ORGANIZER_BETA_FLAG) {
  const check = useScopedRead(useSessionOwnerId() && flagKey, () =>
    answerInTime(hasPilotEntitlement(flagKey), 'entitlement_timeout'),
  );
  return {
    loading: check.isLoading,
    entitled: check.data === true,
    error: check.error !== undefined,
    retry: () => void check.reload(),
  };
}
