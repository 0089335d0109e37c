import { useRouter } from 'expo-router';
import { useCallback } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen } from '@/components/lists/FilterListScreen';
import { getMatchdayMatches } from '@/domain/sports/worldCup/matches';
import { pushHrefOnce } from '@/services/shell/navigation/pushOnce';

import { MatchListRow } from './MatchListRow';

/** The matches of the day, or of the next one that has any. */
export function WorldCupMatchesScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const openMatch = useCallback(
    (id: string) => pushHrefOnce(router, { pathname: '/match/[id]', params: { id } }),
    [router],
  );
  return (
    <FilterListScreen
      title={t('worldCup.todaysMatchesTitle')}
      items={getMatchdayMatches()}
      keyExtractor={({ id }) => id}
      renderItem={(match) => <MatchListRow match={match} onPress={openMatch} />}
      empty={{
        icon: 'football-outline',
        title: t('worldCup.noMatchesToday'),
        body: t('worldCup.noMatchesTodayBody'),
      }}
      testID="world-cup-matches-screen"
    />
  );
}
