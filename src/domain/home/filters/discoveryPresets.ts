/*
 * Reads stored filter presets, builds new ones from a selection, and applies them again. Parsing
 * accepts any value and drops what it can't recognize, so the functions after it work with typed
 * data. At opening, the default preset wins over the default time filter. A preset holds one
 * section rather than the full list of vibes, and it doesn't hold interests.
 */
import { trimToNull } from '@/core/text/trim';
import { isPresent } from '@/core/values/lists';
import { isOneOf, readArray, readRecord, readStringList } from '@/core/values/read';
import type { ActiveEventFilters } from '@/domain/discovery/filters/eventFilters';
import type { HomeQuickFilter } from '@/domain/discovery/filters/quickFilters';

import { type HomeView, MATCHDAY_HOME_VIEW_ORDER } from '../homeViews';
import { ALL_CATEGORY_OPTIONS, FILTER_ENERGIES, FILTER_LANGUAGES, FILTER_VENUE_TYPES } from './filterOptions';
import { type FilterSelection, findSelectedSection, withSection } from './filterSelection';

export interface DiscoveryPreset extends Pick<ActiveEventFilters, 'date' | 'price' | 'energy'> {
  id: string;
  name: string;
  quickFilter?: HomeQuickFilter;
  categoryFilter?: string;
  discoveryFilter?: string;
  languages?: readonly string[];
  venueTypes?: readonly string[];
}

export interface DiscoveryPreferences {
  presets: readonly DiscoveryPreset[];
  defaultPresetId: string | null;
  defaultDiscoveryQuickFilter: HomeQuickFilter | null;
  defaultHomeView: HomeView | null;
}

export const PRESET_NAME_MAX_LENGTH = 40;

const QUICK_FILTERS = ['now', 'today'] as const;

/**
 * Returns the matching choice with its literal type, or undefined for anything else. The
 * comparison is exact, without trimming.
 */
const choiceOf = <Choice extends string>(choices: readonly Choice[], value: unknown) =>
  choices.find((choice) => choice === value);

/**
 * A preset needs an id and a name. Other unrecognized fields become undefined, so an old or
 * damaged field doesn't discard the whole preset.
 */
function parsePreset(stored: unknown): DiscoveryPreset | null {
  const preset = readRecord(stored);
  const id = trimToNull(preset.id);
  const name = trimToNull(preset.name);
  if (!id || !name) return null;

  return {
    id,
    name,
    quickFilter: choiceOf(QUICK_FILTERS, preset.quickFilter),
    categoryFilter: ALL_CATEGORY_OPTIONS.find(({ key }) => key === preset.categoryFilter)?.key,
    discoveryFilter: trimToNull(preset.discoveryFilter) ?? undefined,
    languages: Array.isArray(preset.languages) ? readStringList(preset.languages) : undefined,
    venueTypes: Array.isArray(preset.venueTypes) ? readStringList(preset.venueTypes) : undefined,
    date: choiceOf(['today', 'this_weekend'], preset.date),
    price: choiceOf(['free'], preset.price),
    energy: choiceOf(FILTER_ENERGIES, preset.energy),
  };
}

/**
 * The home view is checked against the longer matchday list, so a stored "world_cup" survives
 * outside matchdays. Whether it is eligible is decided later, by normalizeEligibleDefaultHomeView.
 */
export function parseDiscoveryPreferences(stored: unknown): DiscoveryPreferences {
  const record = readRecord(stored);
  return {
    presets: readArray(record.presets).map(parsePreset).filter(isPresent),
    defaultPresetId: trimToNull(record.defaultPresetId),
    defaultDiscoveryQuickFilter: choiceOf(QUICK_FILTERS, record.defaultDiscoveryQuickFilter) ?? null,
    defaultHomeView: choiceOf(MATCHDAY_HOME_VIEW_ORDER, record.defaultHomeView) ?? null,
  };
}

export function buildPreset(id: string, name: string, selection: FilterSelection): DiscoveryPreset {
  const { languages, venueTypes, date, price, energy } = selection.activeFilters;
  return {
    id,
    name,
    quickFilter: selection.quickFilter ?? undefined,
    categoryFilter: selection.eventCategoryFilter ?? undefined,
    discoveryFilter: findSelectedSection(selection.activeFilters),
    languages,
    venueTypes,
    date,
    price,
    energy,
  };
}

/**
 * Fields differ in what a missing value means. Without languages or venue types the current ones
 * stay, but an empty list clears them. A missing time, category, date, price, energy or section
 * clears the current one. Interests and vibes that aren't sections always come from the current
 * filters.
 */
export function applyPreset(preset: DiscoveryPreset, current: ActiveEventFilters): FilterSelection {
  const { date, price, energy } = preset;
  return {
    quickFilter: preset.quickFilter ?? null,
    eventCategoryFilter: preset.categoryFilter ?? null,
    activeFilters: {
      ...withSection(current, preset.discoveryFilter),
      languages: preset.languages?.filter((key) => isOneOf(key, FILTER_LANGUAGES)) ?? current.languages,
      venueTypes: preset.venueTypes?.filter((key) => isOneOf(key, FILTER_VENUE_TYPES)) ?? current.venueTypes,
      date,
      price,
      energy,
    },
  };
}

/**
 * The result is partial: an absent key means that the preferences say nothing about it. If the
 * default id matches no preset, for example after a deletion, the time filter is used, and without
 * one the result is empty.
 */
export function resolveOpeningSelection(
  { presets, defaultPresetId, defaultDiscoveryQuickFilter: quickFilter }: DiscoveryPreferences,
  current: ActiveEventFilters,
): Partial<FilterSelection> {
  const preset = presets.find(({ id }) => id === defaultPresetId);
  if (preset) return applyPreset(preset, current);
  return quickFilter ? { quickFilter } : {};
}
