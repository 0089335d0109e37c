/*
 * Works on the filter selection: narrows it to a view, finds or changes its section, and turns it
 * into labels. The selected section isn't stored as a field of its own but is derived from the
 * vibes in the active filters. For that reason, code that changes the section should go through
 * withSection, which swaps the section's vibe and leaves the other vibes alone.
 */
import type { Translate } from '@i18n/translationKey';

import { isPresent } from '@/core/values/lists';
import { type ActiveEventFilters, NO_ACTIVE_EVENT_FILTERS } from '@/domain/discovery/filters/eventFilters';
import type { HomeQuickFilter } from '@/domain/discovery/filters/quickFilters';
import type { HomeView } from '@/domain/home/homeViews';

import {
  ALL_CATEGORY_OPTIONS,
  DISCOVERY_SECTION_FILTER_TO_VIBE,
  type DiscoverySection,
  FILTER_LANGUAGES,
  FILTER_VENUE_TYPES,
  HEADER_QUICK_FILTER_OPTIONS,
  VIBE_TO_DISCOVERY_SECTION_FILTER,
} from './filterOptions';

/** The selection in the filter sheet, which a preset also stores. */
export interface FilterSelection {
  quickFilter: HomeQuickFilter | null;
  eventCategoryFilter: string | null;
  activeFilters: ActiveEventFilters;
}

export const NO_FILTER_SELECTION: FilterSelection = {
  quickFilter: null,
  eventCategoryFilter: null,
  activeFilters: NO_ACTIVE_EVENT_FILTERS,
};

/** The map uses lenses instead of the category. */
export function selectionForView(selection: FilterSelection, view: HomeView): FilterSelection {
  if (view === 'events') return selection;
  if (view === 'map') return { ...selection, eventCategoryFilter: null };
  return { ...NO_FILTER_SELECTION, quickFilter: view === 'following' ? selection.quickFilter : null };
}

/** The section that each lens above the feed selects. "For you" selects none. */
export const LENS_SECTIONS = {
  for_you: undefined,
  near_me: 'happening_near_you',
  tonight: 'for_your_scene_tonight',
} as const;

export type QuickLens = keyof typeof LENS_SECTIONS;

export const QUICK_LENSES: readonly QuickLens[] = ['for_you', 'near_me', 'tonight'];

/**
 * The order of the vibes decides, not the order of the options: with "free" before "tonight", the
 * result is "free_nearby". Vibes that aren't sections are skipped.
 */
export function findSelectedSection({ vibes = [] }: ActiveEventFilters): DiscoverySection | undefined {
  return vibes.map((vibe) => VIBE_TO_DISCOVERY_SECTION_FILTER.get(vibe)).find(isPresent);
}

/**
 * A section without a lens, such as "local_picks", also gives "for_you", so this result doesn't
 * prove that no section is selected.
 */
export function findSelectedLens(filters: ActiveEventFilters): QuickLens {
  const section = findSelectedSection(filters);
  return QUICK_LENSES.find((lens) => LENS_SECTIONS[lens] === section) ?? 'for_you';
}

/**
 * Removes the vibes of all sections before it adds the new one, so at most one section stays
 * selected. With vibes "tonight" and "grown_crowd", the section "free_nearby" gives "grown_crowd"
 * and "free". An undefined or unknown section only removes. The input isn't changed.
 */
export function withSection(filters: ActiveEventFilters, section: string | undefined): ActiveEventFilters {
  const others = (filters.vibes ?? []).filter((vibe) => !VIBE_TO_DISCOVERY_SECTION_FILTER.has(vibe));
  const vibe = section && DISCOVERY_SECTION_FILTER_TO_VIBE.get(section);
  return { ...filters, vibes: vibe ? [...others, vibe] : others };
}

/**
 * Labels follow the order of the array below, whatever order the user chose them in. Languages and
 * venue types are walked by their option lists, so a key that isn't offered there gets no label.
 */
export function describeFilterSelection(selection: FilterSelection, t: Translate): string[] {
  const { quickFilter, eventCategoryFilter, activeFilters } = selection;
  const { date, price, energy, languages, venueTypes } = activeFilters;
  const time = quickFilter && HEADER_QUICK_FILTER_OPTIONS.find(({ key }) => key === quickFilter);
  const category = ALL_CATEGORY_OPTIONS.find(({ key }) => key === eventCategoryFilter);
  const section = findSelectedSection(activeFilters);

  return [
    category && t(category.labelKey),
    time && t(time.labelKey),
    date && t(date === 'today' ? 'home.happeningToday' : 'home.feed.thisWeekend'),
    section && t(`home.sections.${section}`),
    price && t('home.filters.free'),
    energy && t(`home.filters.${energy}`),
    ...FILTER_LANGUAGES.filter((key) => languages.includes(key)).map((key) => t(`home.filters.${key}`)),
    ...FILTER_VENUE_TYPES.filter((key) => venueTypes.includes(key)).map((key) => t(`home.filters.${key}`)),
  ].filter(isPresent);
}
