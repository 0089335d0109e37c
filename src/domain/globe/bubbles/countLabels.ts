/*
 * Formats counts of events, spots and cities for bubbles. Every label first reduces its count to a
 * whole number that isn't negative, and a count of zero gives an empty string, which callers use
 * to fall back to another label.
 */
import { t } from '@i18n/i18n';

import { atLeastZero } from '@/core/values/numbers';

export type EnergyCount = { count: number; countUnit: 'events' | 'spots'; countLabel: string };

/**
 * Rounds down, so 0.9 counts as nothing.
 */
const toWholeCount = (value: number | undefined) => Math.floor(atLeastZero(value));

export function formatCompactCount(value: number): string {
  const count = toWholeCount(value);
  if (count >= 10_000_000) return `${Math.round(count / 1_000_000)}M`;
  if (count >= 1_000_000) return `${Math.round(count / 100_000) / 10}M`;
  // Rounds to one decimal: 2345 gives 23 tenths, shown as 2.3k.
  return count >= 1000 ? `${Math.round(count / 100) / 10}k` : String(count);
}

export function formatEventsLabel(value: number | undefined): string {
  const count = toWholeCount(value);
  // The exact count goes to the translation beside the shortened value that is displayed.
  return count > 0 ? t('map.bubble.eventCount', { count, value: formatCompactCount(count) }) : '';
}

export function formatSpotsLabel(value: number | undefined): string {
  const count = toWholeCount(value);
  return count > 0 ? t('map.bubble.spotCount', { count, value: formatCompactCount(count) }) : '';
}

export function formatCitiesLabel(value: number | undefined): string {
  const count = toWholeCount(value);
  return count > 0 ? t('share.myScenes.cityCount', { count }) : '';
}

/**
 * Spots count only if there are no events; the two are not added up.
 */
export function resolveCityEnergyCount(eventCount: number, spotCount: number): EnergyCount | null {
  if (eventCount > 0)
    return { count: eventCount, countUnit: 'events', countLabel: formatEventsLabel(eventCount) };
  if (spotCount > 0) return { count: spotCount, countUnit: 'spots', countLabel: formatSpotsLabel(spotCount) };
  return null;
}
