import { StyleSheet, View } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { EmptyState } from '@design/states/EmptyState';
import { LiveRegion } from '@design/states/LiveRegion';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { SubjectRowsSkeleton } from '@/components/lists/SubjectRowsSkeleton';
import { mayNameTeam } from '@/domain/search/intents/teamQueries';
import { getSearchEmptyCopy } from '@/domain/search/results/searchEmptyCopy';
import type { GlobalSearchResult } from '@/domain/search/searchResult';
import { searchTeams } from '@/domain/sports/catalogs/teamSearch';
import type { GlobalSearch } from '@/hooks/search/useGlobalSearch';

import { AskedTeams } from './AskedTeams';
import { SearchSuggestions } from './SearchSuggestions';
import type { FoundTeam } from './TeamSearchSection';

export interface SearchEmptyResultsProps {
  search: GlobalSearch;
  isOffline: boolean;
  onSearch: (query: string) => void;
  onOpenResult: (result: GlobalSearchResult) => void;
  onCreateScene: () => void;
  onOpenTeam: (team: FoundTeam) => void;
}

export function SearchEmptyResults({
  search,
  isOffline,
  onSearch,
  onOpenResult,
  onCreateScene,
  onOpenTeam,
}: SearchEmptyResultsProps) {
  const { t } = useAppTranslation();
  const { query, category, location, diagnostics, recommendations, retry } = search;
  const { emptyActions, safeAlternatives, hasFailed, isLoading } = diagnostics;

  // If the query names a team, even misspelled as "Knciks", show the team instead of "nothing found".
  const isAboutTeam =
    !category &&
    !hasFailed &&
    mayNameTeam(search.run.parsed) &&
    searchTeams(search.run.parsed.residualText, 1, (label) => translateKnownCopy(label, t)).length > 0;

  const copy = isOffline
    ? { title: t('home.searchOverlay.offlineEmptyTitle'), body: t('home.searchOverlay.offlineEmptyBody') }
    : (diagnostics.emptyCopy ?? getSearchEmptyCopy({ category, hasQuery: query !== '', query, location }));
  const canRetry = hasFailed && !isOffline;
  const ways = [
    ...safeAlternatives,
    ...(emptyActions?.broadenSearch
      ? [{ label: t('sceneSearch.emptyActions.broaden'), query: emptyActions.broadenQuery }]
      : []),
    ...(emptyActions?.searchNearby
      ? [{ label: t('sceneSearch.emptyActions.nearby'), query: emptyActions.nearbyQuery }]
      : []),
  ];

  function renderAnswer() {
    if (isLoading) return <SubjectRowsSkeleton count={5} testID="search-loading" />;
    if (isAboutTeam) return <AskedTeams search={search} onOpenTeam={onOpenTeam} />;
    return (
      <EmptyState
        variant="card"
        icon={isOffline || hasFailed ? 'cloud-offline-outline' : 'search-outline'}
        {...copy}
        actionLabel={canRetry ? t('common.tryAgain') : undefined}
        onAction={canRetry ? retry : undefined}
        actionTestID="search-retry"
      />
    );
  }

  return (
    <View style={styles.block} testID={isLoading ? undefined : 'search-empty'}>
      {/* Keep this mounted while loading, so that screen readers announce the result. */}
      <LiveRegion says={isLoading || isAboutTeam ? [] : [copy.title, copy.body]}>{renderAnswer()}</LiveRegion>
      {!isLoading && !hasFailed && (
        <View style={styles.ways}>
          {ways.map((way) => (
            <OvChip key={way.label} compact label={way.label} onPress={() => onSearch(way.query)} />
          ))}
          {emptyActions?.requestScene && (
            <OvChip compact label={t('sceneSearch.emptyActions.requestScene')} onPress={onCreateScene} />
          )}
        </View>
      )}
      {!isLoading && <SearchSuggestions results={recommendations} onOpen={onOpenResult} />}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 16 },
  ways: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
