/*
 * Lists the matches from the World Cup feed and opens the match page for the one pressed. The rows
 * come straight from the feed, without a filter or search, and the list can reload them through
 * the feed's refresh.
 */
import { useRouter } from 'expo-router';
import { useCallback } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen } from '@/components/lists/FilterListScreen';
import { useWorldCupFeed } from '@/hooks/worldCup/useWorldCupFeed';
import { pushHrefOnce } from '@/services/shell/navigation/pushOnce';

import { MatchListRow } from './MatchListRow';

/** The schedule is built into the app, so it is shown even if the backend is unavailable. */
export function WorldCupMatchesScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  // Both flags lead to the same notice, since the rows stay on screen in either case and only
  // their freshness is in doubt.
  const { feed, isUnavailable, isOutdated, refresh } = useWorldCupFeed();
  // Keeps one handler for all rows until the router changes.
  const openMatch = useCallback(
    (id: string) => pushHrefOnce(router, { pathname: '/match/[id]', params: { id } }),
    [router],
  );
  return (
    <FilterListScreen
      title={t('worldCup.todaysMatchesTitle')}
      items={feed.matches}
      keyExtractor={({ id }) => id}
      renderItem={(match) => <MatchListRow match={match} onPress={openMatch} />}
      onRefresh={refresh}
      isOutdated={isUnavailable || isOutdated}
      outdatedMessage={t('matchHub.eventsFailed')}
      empty={{
        icon: 'football-outline',
        title: t('worldCup.noMatchesToday'),
        body: t('worldCup.noMatchesTodayBody'),
      }}
      testID="world-cup-matches-screen"
    />
  );
}
