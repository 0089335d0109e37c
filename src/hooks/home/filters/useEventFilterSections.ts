import { useAppTranslation } from '@i18n/useAppTranslation';

import { toggled } from '@/core/values/lists';
import type { ActiveEventFilters } from '@/domain/discovery/filters/eventFilters';
import {
  ALL_CATEGORY_OPTIONS,
  DISCOVERY_SECTION_FILTER_OPTIONS,
  FILTER_ENERGIES,
  FILTER_LANGUAGES,
  FILTER_VENUE_TYPES,
  HEADER_CATEGORY_COMPACT_COUNT,
  HEADER_QUICK_FILTER_OPTIONS,
} from '@/domain/home/filters/filterOptions';
import {
  findSelectedSection,
  LENS_SECTIONS,
  QUICK_LENSES,
  withSection,
} from '@/domain/home/filters/filterSelection';
import type { FilterSheetSection } from '@/domain/home/filters/filterSheetSection';
import type { HomeView } from '@/domain/home/homeViews';
import type { DiscoveryAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';

import { useHomeFilter } from '../homeFilterContext';
import { useLensBlocks } from './useLensBlocks';

export function useEventFilterSections(anchor: DiscoveryAnchor, view: HomeView): FilterSheetSection[] {
  const { t } = useAppTranslation();
  const { quickFilter, eventCategoryFilter, activeFilters, offersLanguages, setSelection } = useHomeFilter();
  const narrow = (changes: Partial<ActiveEventFilters>) =>
    setSelection({ activeFilters: { ...activeFilters, ...changes } });

  const any = { key: 'any', label: t('home.filters.any') };
  const categories = ALL_CATEGORY_OPTIONS.map(({ key, labelKey }) => ({ key, label: t(labelKey) }));

  const scene = findSelectedSection(activeFilters);
  const blocks = useLensBlocks(anchor);
  // Hide the scene of a lens that isn't available now, because it would only empty the feed. If it is already selected,
  // keep it, so that the member can clear it.
  const isOffered = (key: string) =>
    key === scene || !QUICK_LENSES.some((lens) => blocks[lens] && LENS_SECTIONS[lens] === key);
  const scenes = (primary: boolean) =>
    DISCOVERY_SECTION_FILTER_OPTIONS.filter(
      (option) => option.primary === primary && isOffered(option.key),
    ).map(({ key }) => ({ key, label: t(`home.sections.${key}`) }));

  const times = HEADER_QUICK_FILTER_OPTIONS.map(({ key, labelKey }) => ({ key, label: t(labelKey) }));
  const time: FilterSheetSection = {
    key: 'time',
    title: t('home.filters.time'),
    mode: 'chips',
    options: times,
    selectedKeys: [quickFilter ?? 'all'],
    onToggle: (key) =>
      setSelection({
        quickFilter: HEADER_QUICK_FILTER_OPTIONS.find((option) => option.key === key)?.filterKey ?? null,
        activeFilters: { ...activeFilters, date: key === 'this_weekend' ? key : undefined },
      }),
  };
  if (view === 'following') return [time];

  const language: FilterSheetSection = {
    key: 'language',
    title: t('home.filters.language'),
    mode: 'chips',
    options: FILTER_LANGUAGES.map((key) => ({ key, label: t(`home.filters.${key}`) })),
    selectedKeys: activeFilters.languages,
    onToggle: (key) => narrow({ languages: toggled(activeFilters.languages, key) }),
  };

  return [
    {
      ...time,
      options: [...times, { key: 'this_weekend', label: t('home.feed.thisWeekend') }],
      selectedKeys: [quickFilter ?? activeFilters.date ?? 'all'],
    },
    {
      key: 'category',
      title: t('home.filters.category'),
      mode: 'chips',
      options: categories.slice(0, HEADER_CATEGORY_COMPACT_COUNT),
      moreOptions: categories.slice(HEADER_CATEGORY_COMPACT_COUNT),
      moreLabel: t('home.filters.moreCategories'),
      selectedKeys: eventCategoryFilter ? [eventCategoryFilter] : [],
      onToggle: (key) => setSelection({ eventCategoryFilter: key === eventCategoryFilter ? null : key }),
    },
    {
      key: 'scene',
      title: t('home.filters.scene'),
      mode: 'chips',
      options: scenes(true),
      moreOptions: scenes(false),
      moreLabel: t('home.filters.moreScenes'),
      selectedKeys: scene ? [scene] : [],
      onToggle: (key) => narrow(withSection(activeFilters, key === scene ? undefined : key)),
    },
    {
      key: 'price',
      title: t('home.filters.price'),
      mode: 'segmented',
      options: [any, { key: 'free', label: t('home.filters.free') }],
      selectedKeys: [activeFilters.price ?? any.key],
      onToggle: (key) => narrow({ price: key === 'free' ? key : undefined }),
    },
    {
      key: 'energy',
      title: t('home.filters.energy'),
      mode: 'segmented',
      options: [any, ...FILTER_ENERGIES.map((key) => ({ key, label: t(`home.filters.${key}`) }))],
      selectedKeys: [activeFilters.energy ?? any.key],
      onToggle: (key) => narrow({ energy: FILTER_ENERGIES.find((energy) => energy === key) }),
    },
    ...(offersLanguages ? [language] : []),
    {
      key: 'venue',
      title: t('home.filters.venueType'),
      mode: 'chips',
      options: FILTER_VENUE_TYPES.map((key) => ({ key, label: t(`home.filters.${key}`) })),
      selectedKeys: activeFilters.venueTypes,
      onToggle: (key) => narrow({ venueTypes: toggled(activeFilters.venueTypes, key) }),
    },
  ];
}
