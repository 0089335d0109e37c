import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';

import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { type ApprovedCityPartner, fetchApprovedCityPartners } from '@/services/home/partnerApprovals';

/** Read again at each return to the screen, since an approval can be withdrawn. */
export function useApprovedCityPartners(cityKey: string): ApprovedCityPartner[] {
  const requestKey = `${useSessionOwnerId() ?? 'anon'}/${cityKey}`;
  const [held, setHeld] = useState<{ requestKey: string; partners: ApprovedCityPartner[] }>();

  useFocusEffect(
    useCallback(() => {
      let isWanted = true;
      void fetchApprovedCityPartners(cityKey).then(
        (partners) => isWanted && setHeld({ requestKey, partners }),
      );
      return () => {
        isWanted = false;
      };
    }, [cityKey, requestKey]),
  );

  return held?.requestKey === requestKey ? held.partners : [];
}
