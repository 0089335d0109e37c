import { useIsFocused } from 'expo-router';

import { isUuid } from '@/core/text/uuid';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchApprovedPartnerIdentity } from '@/services/home/partnerApprovals';

/** Checks again each time the screen comes into view, because an approval can be withdrawn. */
export function useApprovedPartnerIdentity(entityId: string): boolean {
  const { value, status } = useScopedValue(
    isUuid(entityId) ? entityId : null,
    () => fetchApprovedPartnerIdentity(entityId),
    { isInView: useIsFocused() },
  );
  return status === 'ready' && value === true;
}
