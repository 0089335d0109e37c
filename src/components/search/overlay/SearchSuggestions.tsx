/*
 * Lists events under one heading, each as a SearchResultRow whose press goes straight to the
 * caller. An empty list renders nothing, so the heading never stands alone. Rows are keyed by
 * eventId, so an event may appear only once in the results.
 */
import { View } from 'react-native';

import { SectionHeader } from '@design/text/SectionHeader';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { EventSearchResult, GlobalSearchResult } from '@/domain/search/searchResult';

import { SearchResultRow } from '../rows/SearchResultRow';

interface SearchSuggestionsProps {
  results: readonly EventSearchResult[];
  onOpen: (result: GlobalSearchResult) => void;
}

export function SearchSuggestions({ results, onOpen }: SearchSuggestionsProps) {
  const { t } = useAppTranslation();
  if (results.length === 0) return null;
  return (
    <View testID="search-suggestions">
      <SectionHeader title={t('home.searchOverlay.instead')} />
      {results.map((result) => (
        <SearchResultRow key={result.eventId} result={result} onOpen={onOpen} />
      ))}
    </View>
  );
}
