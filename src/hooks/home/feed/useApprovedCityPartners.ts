import { useIsFocused } from 'expo-router';

import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { type ApprovedCityPartner, fetchApprovedCityPartners } from '@/services/home/partnerApprovals';

const NO_PARTNERS: ApprovedCityPartner[] = [];

/** Reloads each time the screen comes into view, because an approval can be withdrawn. */
export function useApprovedCityPartners(cityKey: string): ApprovedCityPartner[] {
  const isInView = useIsFocused();
  const { value } = useScopedValue(cityKey, () => fetchApprovedCityPartners(cityKey), { isInView });
  return value ?? NO_PARTNERS;
}
