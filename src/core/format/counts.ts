import { getCurrentLanguage } from '@i18n/i18n';

import { getNumberFormat } from '@/core/time/formatters';

/** A compact count with no unit above thousands: "999", "1.0K", "1300.0K". */
export function formatThousands(count: number): string {
  return count >= 1000 ? `${(count / 1000).toFixed(1)}K` : String(count);
}

export function formatListCount(count: number, hasMore = false): string {
  return hasMore ? `${count}+` : String(count);
}

export function formatCount(count: number): string {
  return count >= 1_000_000 ? `${(count / 1_000_000).toFixed(1)}M` : formatThousands(count);
}

/** In the app's language, with one decimal below ten miles. In French, for example, "2,5". */
export function formatMiles(miles: number): string {
  const decimals = miles < 10 ? 1 : 0;
  return getNumberFormat(getCurrentLanguage(), {
    minimumFractionDigits: decimals,
    maximumFractionDigits: decimals,
  }).format(miles);
}
