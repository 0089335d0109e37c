import { StyleSheet, View } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { SectionHeader } from '@design/text/SectionHeader';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { shortCityLabel } from '@/domain/geography/geographyLabels';
import type { SceneSearchSuggestion } from '@/domain/ranking/taste/sceneInterestProfile';
import type { EventSearchResult, GlobalSearchResult } from '@/domain/search/searchResult';
import type { RecentSearch } from '@/hooks/search/useSearch';

import { SearchResultRow } from '../rows/SearchResultRow';
import { SCENE_GENRE_SHORTCUTS } from './sceneGenreShortcuts';

interface SearchBrowseProps {
  recentSearches: readonly RecentSearch[];
  suggestions: readonly SceneSearchSuggestion[];
  onSearch: (query: string) => void;
  onClearRecent: () => void;
  popular: readonly EventSearchResult[];
  cityLabel: string;
  onOpenResult: (result: GlobalSearchResult) => void;
}

export function SearchBrowse({
  recentSearches,
  suggestions,
  onSearch,
  onClearRecent,
  popular,
  cityLabel,
  onOpenResult,
}: SearchBrowseProps) {
  const { t } = useAppTranslation();
  const toChip = ({ id, icon, label }: RecentSearch) => (
    <OvChip
      key={id}
      compact
      label={`${icon} ${label}`}
      accessibilityLabel={label}
      onPress={() => onSearch(label)}
    />
  );

  return (
    <>
      {recentSearches.length > 0 && (
        <View style={styles.section} testID="search-recent">
          <SectionHeader
            title={t('home.searchOverlay.recent')}
            actionLabel={t('home.searchOverlay.clearRecent')}
            onAction={onClearRecent}
          />
          <View style={styles.chips}>{recentSearches.map(toChip)}</View>
        </View>
      )}
      {suggestions.length > 0 && (
        <View style={styles.section} testID="search-suggestions">
          <SectionHeader title={t('home.searchOverlay.suggestions')} />
          <View style={styles.chips}>{suggestions.map(toChip)}</View>
        </View>
      )}
      <View style={styles.section} testID="search-genres">
        <SectionHeader title={t('home.searchOverlay.genres')} />
        <View style={styles.chips}>
          {SCENE_GENRE_SHORTCUTS.map(({ id, labelKey, query }) => (
            <OvChip key={id} compact label={t(labelKey)} onPress={() => onSearch(query)} />
          ))}
        </View>
      </View>
      {popular.length > 0 && (
        <View testID="search-popular">
          <SectionHeader title={t('home.searchOverlay.recommended', { city: shortCityLabel(cityLabel) })} />
          {popular.map((event) => (
            <SearchResultRow key={event.eventId} result={event} onOpen={onOpenResult} />
          ))}
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  section: { gap: 12 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
