import { getCurrentLanguage } from '@i18n/i18n';

import { getNumberFormat } from '../time/formatters';

/** Writes one decimal below ten miles, in the way of the app's language: "2.5" in English, "2,5" in French. */
export function formatMiles(miles: number): string {
  const decimals = miles < 10 ? 1 : 0;
  return getNumberFormat(getCurrentLanguage(), {
    minimumFractionDigits: decimals,
    maximumFractionDigits: decimals,
  }).format(miles);
}
