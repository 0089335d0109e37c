/*
 * Holds the fixed options of the home filters, with their keys and translation keys. The section
 * list is the single source for two lookup maps, one from section to vibe and one back. The full
 * category list starts with the header options and adds the tiles whose key is not there yet:
 * "fitness", "family" and "festival". A category in both lists, such as "music", therefore keeps
 * its header label.
 */
import type { TranslationKey } from '@i18n/translationKey';

type Option = { key: string; labelKey: TranslationKey };

/**
 * "all" carries a null filterKey because it stands for no time filter.
 */
export const HEADER_QUICK_FILTER_OPTIONS = [
  { key: 'all', filterKey: null, labelKey: 'home.dropdown.timeAll', icon: null },
  { key: 'now', filterKey: 'now', labelKey: 'home.happeningNow', icon: '⚡' },
  { key: 'today', filterKey: 'today', labelKey: 'home.happeningToday', icon: '📅' },
] as const;

/** A section is selected if its vibe is one of the active filters. */
export const DISCOVERY_SECTION_FILTER_OPTIONS = [
  { key: 'for_your_scene_tonight', vibe: 'tonight', primary: true },
  { key: 'happening_near_you', vibe: 'near_me', primary: true },
  { key: 'local_picks', vibe: 'local_picks', primary: false },
  { key: 'free_nearby', vibe: 'free', primary: false },
  { key: 'low_key_tonight', vibe: 'low_key', primary: false },
  { key: 'live_from_pulse', vibe: 'live_now', primary: false },
  { key: 'small_scenes', vibe: 'small_local', primary: false },
  { key: 'community_events', vibe: 'community', primary: false },
  { key: 'verified_venues', vibe: 'verified', primary: false },
  { key: 'family_friendly', vibe: 'family_friendly', primary: false },
  { key: 'watch_parties_near_you', vibe: 'watch_party', primary: false },
] as const;

export type DiscoverySection = (typeof DISCOVERY_SECTION_FILTER_OPTIONS)[number]['key'];

/**
 * Keyed by plain strings, so a section name read from storage can be looked up without a cast. An
 * unknown name gives undefined.
 */
export const DISCOVERY_SECTION_FILTER_TO_VIBE: ReadonlyMap<string, string> = new Map(
  DISCOVERY_SECTION_FILTER_OPTIONS.map(({ key, vibe }) => [key, vibe]),
);

/**
 * The reverse lookup needs a different vibe for each section. If two shared one, the later entry
 * would overwrite the earlier, and the earlier section could never be found as selected. For
 * example, "free" leads back to "free_nearby". It also tells which vibes count as sections at all.
 */
export const VIBE_TO_DISCOVERY_SECTION_FILTER: ReadonlyMap<string, DiscoverySection> = new Map(
  DISCOVERY_SECTION_FILTER_OPTIONS.map(({ key, vibe }) => [vibe, key]),
);

/**
 * "as const satisfies" keeps the literal keys and still checks that the labels are known
 * translation keys.
 */
export const HEADER_EVENT_CATEGORY_OPTIONS = [
  { key: 'music', labelKey: 'home.filters.music' },
  { key: 'sports', labelKey: 'home.filters.sports' },
  { key: 'nightlife', labelKey: 'home.filters.nightlife' },
  { key: 'food', labelKey: 'home.filters.food' },
  { key: 'art', labelKey: 'home.filters.art' },
  { key: 'watch_party', labelKey: 'home.filters.watchParty' },
  { key: 'fan_zone', labelKey: 'home.filters.fanZone' },
  { key: 'community', labelKey: 'home.filters.community' },
] as const satisfies readonly Option[];

export const HEADER_CATEGORY_COMPACT_COUNT = 4;

export const CATEGORY_TILES = [
  { key: 'music', labelKey: 'curatedLists.discoveryGenre.music' },
  { key: 'nightlife', labelKey: 'curatedLists.discoveryGenre.nightlife' },
  { key: 'food', labelKey: 'curatedLists.discoveryGenre.food' },
  { key: 'fitness', labelKey: 'curatedLists.discoveryGenre.fitness' },
  { key: 'sports', labelKey: 'curatedLists.discoveryGenre.sports' },
  { key: 'art', labelKey: 'curatedLists.discoveryGenre.arts' },
  { key: 'community', labelKey: 'curatedLists.discoveryGenre.community' },
  { key: 'family', labelKey: 'curatedLists.discoveryGenre.family' },
  { key: 'festival', labelKey: 'curatedLists.eventFestivals' },
] as const satisfies readonly Option[];

/** Includes all categories of the tiles, so that the filter sheet can show and clear each of them. */
export const ALL_CATEGORY_OPTIONS: readonly Option[] = [
  ...HEADER_EVENT_CATEGORY_OPTIONS,
  ...CATEGORY_TILES.filter((tile) => !HEADER_EVENT_CATEGORY_OPTIONS.some(({ key }) => key === tile.key)),
];

/**
 * applyPreset drops preset languages and venue types that are not in these lists, so removing an
 * entry also removes it from presets when they are applied. The order here is also the order of
 * the labels in the header.
 */
export const FILTER_LANGUAGES = ['english', 'spanish', 'portuguese'] as const;
export const FILTER_VENUE_TYPES = ['bar', 'rooftop', 'club', 'restaurant'] as const;
export const FILTER_ENERGIES = ['chill', 'lit'] as const;
