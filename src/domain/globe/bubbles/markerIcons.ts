/*
 * Chooses the emoji of a bubble: the icon of its main category if there are enough events,
 * otherwise the icon of its pulse level, which can be none.
 */
import type { GlobePulseLevel } from '@/domain/pulse/pulseLabels';

const CATEGORY_ICON_FROM_EVENTS = 8;

const ENERGY_ICONS: Record<GlobePulseLevel, string | null> = {
  hot: '🔥',
  high: '🌎',
  medium: '⚡',
  low: null,
};

const CATEGORY_ICONS = new Map([
  ['nightlife', '🔥'],
  ['music', '🎵'],
  ['food', '🍽️'],
  ['art', '✨'],
]);

export function resolveCategoryMarkerIcon(category: string | undefined): string | null {
  return CATEGORY_ICONS.get(category ?? '') ?? null;
}

export function resolveEnergyIcon(
  level: GlobePulseLevel,
  eventCount: number,
  options: { neutralOnly?: boolean; suppressCategoryIcon?: boolean; dominantCategory?: string } = {},
): string | null {
  if (eventCount <= 0 || options.neutralOnly) return null;
  const showsCategory = eventCount >= CATEGORY_ICON_FROM_EVENTS && !options.suppressCategoryIcon;
  // An unknown category falls back to the pulse level. With eight events and level "medium",
  // "music" gives 🎵 and an unlisted category gives ⚡.
  return (showsCategory ? resolveCategoryMarkerIcon(options.dominantCategory) : null) ?? ENERGY_ICONS[level];
}
