/*
 * Cleans a location for display: spacing is collapsed, texts naming both NYC and Jersey share one
 * metro label, and unknown or generic places become empty.
 */
import { collapseWhitespace } from '@/core/text/trim';
import { isGenericMetroLabel } from '@/domain/events/labels/venueNames';

export const NYC_METRO_LABEL = 'NYC Metro';

export function formatProfileLocationForDisplay(value: string | null | undefined): string {
  const label = collapseWhitespace(value ?? '');
  if (label === NYC_METRO_LABEL || (/nyc/i.test(label) && /jersey/i.test(label))) return NYC_METRO_LABEL;
  return /^unknown( city| place)?$/i.test(label) || isGenericMetroLabel(label) ? '' : label;
}
