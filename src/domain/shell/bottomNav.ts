/*
 * Describes the bottom navigation bar: its items in order, the tab behind each one, and its size.
 * Routes are derived from the item list, so a new item also needs an entry in `BOTTOM_NAV_TO_TAB`.
 */
import { clamp } from '@/core/values/numbers';

export const BOTTOM_NAV_ITEMS = [
  { key: 'home', labelKey: 'tabs.home', icon: 'house.fill' },
  { key: 'pulse', labelKey: 'tabs.pulse', icon: 'bolt.fill' },
  { key: 'create', labelKey: 'tabs.create', icon: 'plus' },
  { key: 'profile', labelKey: 'tabs.profile', icon: 'person.fill' },
] as const;

export type BottomNavItem = (typeof BOTTOM_NAV_ITEMS)[number];
export type BottomNavRoute = BottomNavItem['key'];

export const BOTTOM_NAV_TO_TAB = { home: 'index', pulse: 'pulse', create: 'create', profile: 'profile' };

/** `pct` is a percentage of the window's height. The limits are in points. */
export const BOTTOM_NAV_HEIGHT_SPEC = { pct: 8, min: 56, max: 80 };
export const TAB_LABEL_MAX_FONT_SIZE_MULTIPLIER = 1.5;
export const TAB_LABEL_LINE_HEIGHT = 13;

export function tabNameToBottomNavRoute(tabName: string | undefined): BottomNavRoute {
  // The home route belongs to the tab named `index`. An unknown or missing name also counts as
  // home.
  return BOTTOM_NAV_ITEMS.find(({ key }) => BOTTOM_NAV_TO_TAB[key] === tabName)?.key ?? 'home';
}

export function resolveBottomNavHeight(baseHeight: number, fontScale: number): number {
  const base = Number.isFinite(baseHeight) && baseHeight > 0 ? baseHeight : BOTTOM_NAV_HEIGHT_SPEC.min;
  const scale = Number.isFinite(fontScale) ? clamp(fontScale, 1, TAB_LABEL_MAX_FONT_SIZE_MULTIPLIER) : 1;
  // Only growth beyond normal text size adds height. A base of 60 with a font scale of 2 is
  // limited to 1.5, adds 6.5 rounded up to 7, and gives 67.
  return base + Math.ceil((scale - 1) * TAB_LABEL_LINE_HEIGHT);
}
