import { type ReactNode, useState } from 'react';
import { ActivityIndicator, StyleSheet, useWindowDimensions, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvChip } from '@design/buttons/OvChip';
import { Rail } from '@design/layout/Rail';
import { Announcement } from '@design/states/Announcement';
import { LiveText } from '@design/states/LiveRegion';
import { Notice } from '@design/states/Notice';
import { ListRow } from '@design/surfaces/ListRow';
import { SectionHeader } from '@design/text/SectionHeader';
import { useEditionColors } from '@design/theme/theme';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { DiscoveryLocationBanners } from '@/components/geography/DiscoveryLocationBanners';
import { formatCount } from '@/core/format/counts';
import { sumBy } from '@/core/values/lists';
import { asksForTeam } from '@/domain/search/intents/teamQueries';
import { formatSceneAge, type RecentEventScenesSummary } from '@/domain/search/recentScenes';
import { listOtherSections, type ShownSearchGroup } from '@/domain/search/results/composeResults';
import { buildExternalWebSearchUrl } from '@/domain/search/results/liveResults';
import {
  canSortSearchEventsByActivity,
  sortSearchEventsByActivity,
} from '@/domain/search/results/resultText';
import { getSearchEmptyCopy } from '@/domain/search/results/searchEmptyCopy';
import { getSceneSearchGroupTitle } from '@/domain/search/scene/sceneCopy';
import type { SceneSearchReason } from '@/domain/search/scene/scoreBreakdown';
import type { EventSearchResult, GlobalSearchResult } from '@/domain/search/searchResult';
import { searchResultKey } from '@/domain/search/searchResults';
import { useDiscoverableUserSearch } from '@/hooks/search/useDiscoverableUserSearch';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { openExternalUrlOrAlert } from '@/services/share/externalLinks';

import { DiscoverableUserSearchSection } from '../DiscoverableUserSearchSection';
import { SearchResultRow } from '../rows/SearchResultRow';
import { AskedTeams } from './AskedTeams';
import { InterestRisingCard } from './InterestRisingCard';
import { SearchEmptyResults, type SearchEmptyResultsProps } from './SearchEmptyResults';
import { SearchSuggestions } from './SearchSuggestions';

interface SearchResultsProps extends SearchEmptyResultsProps {
  onShowOnMap: (result: GlobalSearchResult) => void;
  onViewOnMap?: () => void;
  onSeeAllPeople: () => void;
  onCompare: () => void;
  onPeekScenes: (eventId: string) => void;
  liveEventIds: ReadonlySet<string>;
  recentScenes: ReadonlyMap<string, RecentEventScenesSummary> | undefined;
  isRequestingPlace: boolean;
  /**
   * Whether the member has scrolled the results. Until then, render only enough rows to fill the screen, because a
   * single letter can find hundreds.
   */
  isScrolled: boolean;
}

interface ResultBlock {
  testID: string;
  title: string;
  items: ShownSearchGroup['items'];
}

const SMALLEST_ROW_HEIGHT = 56;
/** The same array for all rows, so that memoized rows don't render again. */
const NO_REASONS: SceneSearchReason[] = [];

const isEvent = (result: GlobalSearchResult): result is EventSearchResult => result.type === 'event';

export function SearchResults({
  search,
  isOffline,
  liveEventIds,
  recentScenes,
  isRequestingPlace,
  isScrolled,
  ...actions
}: SearchResultsProps) {
  const { t } = useAppTranslation();
  const { byClock } = useClockTexts();
  const { v3Accent } = useEditionColors();
  const [byActivity, setByActivity] = useState(false);
  const { query, category, results, groups, diagnostics } = search;
  const events = results.filter(isEvent);
  const requestRow = results.find(({ type }) => type === 'request_place');
  const hasResults = results.length > (requestRow ? 1 : 0);
  const wantsPeople = !category && !diagnostics.policyBlocked;
  // Members with a matching name are listed too. If there are any, "no results" would be wrong.
  const hasPeople = useDiscoverableUserSearch(wantsPeople ? query : '').profiles.length > 0;
  const canSort = canSortSearchEventsByActivity(events, liveEventIds);
  const isSorted = canSort && byActivity;

  const shownGroups = isSorted ? [] : groups;
  const blocks: ResultBlock[] = [
    ...shownGroups.map(({ id, items }) => ({
      testID: `search-group-${id}`,
      title: getSceneSearchGroupTitle(id, t),
      items,
    })),
    ...listOtherSections(results, shownGroups, query).map(({ type, items }) => ({
      testID: `search-section-${type}`,
      title: t(`home.searchOverlay.sections.${type}`),
      items: (isSorted && type === 'event'
        ? sortSearchEventsByActivity(items.filter(isEvent), liveEventIds)
        : items
      ).map((result) => ({ result, reasons: NO_REASONS })),
    })),
  ];
  const { height } = useWindowDimensions();
  const rowLimit = isScrolled ? Infinity : Math.ceil(height / SMALLEST_ROW_HEIGHT);
  const webUrl = buildExternalWebSearchUrl(query);
  // A search for a day may find only venues, such as a gallery that is open every day. Events on other days are a
  // better answer, so suggest them.
  const closest = search.missingKind === 'events' && (
    <SearchSuggestions results={search.recommendations} onOpen={actions.onOpenResult} />
  );
  const nothing = getSearchEmptyCopy({
    category: search.missingKind,
    hasQuery: true,
    query,
    location: search.location,
  }).title;

  function renderRow(result: GlobalSearchResult, reasons: readonly SceneSearchReason[]): ReactNode {
    const scenes = isEvent(result) ? recentScenes?.get(result.eventId) : undefined;
    return (
      <SearchResultRow
        key={searchResultKey(result)}
        result={result}
        reasons={reasons}
        isLive={isEvent(result) && liveEventIds.has(result.eventId)}
        onOpen={actions.onOpenResult}
        onShowOnMap={actions.onShowOnMap}
      >
        {scenes && isEvent(result) && (
          <OvChip
            compact
            style={{ minHeight: 26, paddingVertical: 2, paddingHorizontal: 8 }}
            labelProps={{ variant: 'metadata' }}
            icon="play-circle-outline"
            label={formatCount(scenes.sceneCount)}
            accessibilityLabel={t('sceneSearch.scenes.summary', {
              count: scenes.sceneCount,
              time: byClock(() => formatSceneAge(scenes.lastPostedAt)),
            })}
            onPress={() => actions.onPeekScenes(result.eventId)}
            testID="search-result-scenes"
          />
        )}
      </SearchResultRow>
    );
  }

  return (
    <>
      {diagnostics.label && !diagnostics.policyBlocked ? (
        <LiveText variant="supporting" color="v3Accent" testID="search-reading">
          {diagnostics.label}
        </LiveText>
      ) : null}
      <Announcement
        id={`${category} ${query}`}
        text={
          hasResults && !diagnostics.isLoading
            ? t('home.searchOverlay.found', { count: results.length - (requestRow ? 1 : 0) })
            : undefined
        }
      />
      <NoticeOf text={search.missingKind ? t('home.searchOverlay.otherKinds', { nothing }) : null} />
      <NoticeOf text={diagnostics.lacksOpeningHours ? t('home.searchOverlay.hoursUnknown') : null} />
      <NoticeOf text={diagnostics.areaNotice} />
      <NoticeOf text={diagnostics.nearMeNotice} />
      {/* Lets the member turn on location or choose a city. */}
      {diagnostics.nearMeNotice ? (
        <View style={styles.banner}>
          <DiscoveryLocationBanners location={search.discoveryLocation} />
        </View>
      ) : null}
      {isOffline && hasResults && <Notice tone="warning" message={t('home.searchOverlay.offline')} />}

      {events.length > 0 && (
        <Rail bleeds gap={8}>
          {actions.onViewOnMap && (
            <OvChip
              compact
              icon="map-outline"
              label={t('home.searchOverlay.viewOnMap')}
              onPress={actions.onViewOnMap}
              testID="search-view-on-map"
            />
          )}
          {events.length > 1 && (
            <OvChip
              compact
              icon="git-compare-outline"
              label={t('sceneSearch.compare.title')}
              onPress={actions.onCompare}
              testID="search-compare"
            />
          )}
          {canSort && (
            <OvChip
              compact
              icon="flame-outline"
              label={t('home.searchOverlay.byActivity')}
              selected={byActivity}
              onPress={() => setByActivity(!byActivity)}
            />
          )}
        </Rail>
      )}

      {diagnostics.interestRising && (
        <InterestRisingCard card={diagnostics.interestRising} onSearch={actions.onSearch} />
      )}
      {(hasResults || hasPeople) && !category && asksForTeam(search.run.parsed) && (
        <AskedTeams search={search} onOpenTeam={actions.onOpenTeam} />
      )}
      {!diagnostics.lacksOpeningHours && closest}
      {takeFirstRows(blocks, rowLimit).map(({ testID, title, items }) => (
        <View key={testID} testID={testID}>
          <SectionHeader title={title} />
          {items.map(({ result, reasons }) => renderRow(result, reasons))}
        </View>
      ))}
      {diagnostics.lacksOpeningHours && closest}

      {wantsPeople && query && (
        <DiscoverableUserSearchSection
          flush
          variant="preview"
          query={query}
          limit={3}
          onSeeAll={actions.onSeeAllPeople}
          testID="search-people-preview"
        />
      )}

      {/* This notice appears after the rows. Above them, it would move a row that the member may be pressing. */}
      {!isOffline && hasResults && (diagnostics.isPartial || diagnostics.hasFailed) && (
        <Notice
          tone="warning"
          message={t('home.searchOverlay.partial')}
          actionLabel={t('common.tryAgain')}
          onAction={search.retry}
          testID="search-partial"
        />
      )}

      {!hasResults && !hasPeople && <SearchEmptyResults search={search} isOffline={isOffline} {...actions} />}

      {requestRow && !hasPeople && !diagnostics.isLoading && !diagnostics.hasFailed && !isOffline && (
        <ListRow
          icon="add-circle-outline"
          title={t('home.searchOverlay.requestPlace')}
          busy={isRequestingPlace}
          trailing={isRequestingPlace ? <ActivityIndicator aria-hidden color={v3Accent} /> : undefined}
          onPress={() => actions.onOpenResult(requestRow)}
          testID="search-request-place"
        />
      )}
      {webUrl && !diagnostics.policyBlocked && !diagnostics.isLoading && (
        <GhostButton
          label={t('home.searchOverlay.webSearch', { query })}
          onPress={() => void openExternalUrlOrAlert(webUrl)}
          testID="search-web"
        />
      )}
    </>
  );
}

function takeFirstRows(blocks: readonly ResultBlock[], limit: number): ResultBlock[] {
  return blocks.flatMap((block, index) => {
    const left = limit - sumBy(blocks.slice(0, index), ({ items }) => items.length);
    return left > 0 ? [{ ...block, items: block.items.slice(0, left) }] : [];
  });
}

function NoticeOf({ text }: { text: string | null }) {
  return text ? <Notice message={text} /> : null;
}

// The banner has its own side margins.
const styles = StyleSheet.create({ banner: { marginHorizontal: -Spacing.screenPadding } });
