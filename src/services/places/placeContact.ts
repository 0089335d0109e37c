/*
 * Opens a place's website or phone number. Both are cleaned up first, because they can be empty or
 * loosely formatted.
 */
import { t } from '@i18n/i18n';

import type { MaybeText } from '@/core/text/maybeText';
import { trimToNull } from '@/core/text/trim';
import { hasWebScheme } from '@/core/text/url';
import { showAppAlert } from '@/platform/feedback/alerts';
import { openExternalUrlOrAlert, openSafeExternalUrl } from '@/services/share/externalLinks';

/**
 * Keeps digits and plus signs only: "(305) 555-0100" becomes "3055550100". Null becomes an empty
 * string, which counts as no number.
 */
const toDialString = (phone: MaybeText) => phone?.replace(/[^\d+]/g, '') ?? '';

export function normalizePlaceWebsiteUrl(value: MaybeText): string | null {
  const website = trimToNull(value);
  // Adds a scheme only where there is none. A blank value stays null.
  return website && !hasWebScheme(website) ? `https://${website}` : website;
}

export function openPlaceWebsite(website: MaybeText): Promise<void> {
  return openExternalUrlOrAlert(normalizePlaceWebsiteUrl(website));
}

export function canOpenPlacePhone(phone: MaybeText): boolean {
  return toDialString(phone) !== '';
}

export async function openPlacePhone(phone: MaybeText): Promise<boolean> {
  return canOpenPlacePhone(phone) && openSafeExternalUrl(`tel:${toDialString(phone)}`, ['tel:']);
}

export async function callPlaceOrShowNumber(phone: MaybeText): Promise<void> {
  // An empty number does nothing. If the dialer can't be opened, the alert shows the number as it
  // was stored, not the stripped form.
  if (phone && !(await openPlacePhone(phone))) showAppAlert(t('map.details.phone'), phone);
}
