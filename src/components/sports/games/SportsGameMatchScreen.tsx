import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';

import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PageSection } from '@/components/event-detail/frame/PageSection';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import type { SportsGameDetail } from '@/domain/sports/games/sportsGame';
import { useListedEvents } from '@/hooks/events/useListedEvents';
import { useClock } from '@/hooks/shell/useClock';
import { useSportsGameDetail, useSportsGameWatchParties } from '@/hooks/sports/useSportsGame';
import { goHome } from '@/services/shell/navigation/leaveScreen';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import { EventRows } from '../EventRows';
import { useStageLabel } from '../useStageLabel';
import { MatchNotFound } from './MatchNotFound';
import { MatchScreen } from './MatchScreen';
import { MatchUnavailable } from './MatchUnavailable';
import { Scoreboard, StatusLine } from './Scoreboard';

export function SportsGameMatchScreen({ gameId }: { gameId: string }) {
  const { t } = useAppTranslation();
  const { game, status, reload } = useSportsGameDetail(gameId);
  if (status === 'ready' && !game) return <MatchNotFound />;

  if (!game && status === 'failed') return <MatchUnavailable onRetry={() => void reload()} />;
  if (!game) {
    return (
      <MatchScreen>
        <LoadingState variant="skeleton-feed" bleeds testID="sports-game-loading" />
      </MatchScreen>
    );
  }

  return (
    <MatchScreen testID="sports-game-screen">
      <GameFacts game={game} />
      <InlineError
        message={status === 'outdated' ? t('sportsGame.refreshFailed') : null}
        onRetry={() => void reload()}
      />
      <WatchParties gameId={gameId} />
    </MatchScreen>
  );
}

function GameFacts({ game }: { game: SportsGameDetail }) {
  const { t } = useAppTranslation();
  const nowMs = useClock();
  const stageOf = useStageLabel();
  const place = joinLine(game.venueName, localizeStoredCityName(game.cityName ?? '', null, t));
  return (
    <>
      <Text role="heading" variant="eyebrow" color="v3Accent" style={styles.centered}>
        {joinLine(game.leagueName ?? game.leagueKey, stageOf(game.stageLabel)).toUpperCase()}
      </Text>
      <Scoreboard game={game} />
      <StatusLine game={game} nowMs={nowMs} />
      {place !== '' && (
        <Text variant="supporting" color="v3TextSecondary" style={styles.centered}>
          {place}
        </Text>
      )}
      {game.broadcastNetworks.length > 0 && (
        <Text variant="supporting" color="v3TextSecondary" style={styles.centered}>
          {t('sportsGame.tv', { networks: game.broadcastNetworks.join(', ') })}
        </Text>
      )}
    </>
  );
}

const NO_EVENTS: DiscoveryEvent[] = [];

function WatchParties({ gameId }: { gameId: string }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { data = NO_EVENTS, status, reload } = useSportsGameWatchParties(gameId);
  const events = useListedEvents(data);

  function exploreEvents() {
    useHomeNavigationStore.getState().requestHomeView('events');
    goHome(router);
  }

  if (status === 'loading') return null;
  if (events.length > 0) {
    return (
      <PageSection title={t('matchHub.watchParties')}>
        <EventRows events={events} source="sports-game" />
      </PageSection>
    );
  }
  return status === 'failed' ? (
    <EmptyState
      variant="card"
      icon="cloud-offline-outline"
      title={t('sportsGame.localPlansLoadFailed')}
      body={t('sportsGame.localPlansRetryBody')}
      actionLabel={t('common.tryAgain')}
      onAction={() => void reload()}
      testID="sports-game-no-watch-parties"
      actionTestID="sports-game-retry-parties"
    />
  ) : (
    <EmptyState
      variant="card"
      icon="people-outline"
      title={t('sportsGame.localPlansTitle')}
      body={t('sportsGame.localPlansBody')}
      actionLabel={t('sportsGame.exploreLocalEvents')}
      onAction={exploreEvents}
      testID="sports-game-no-watch-parties"
      actionTestID="sports-game-explore-local-events"
    />
  );
}

const styles = StyleSheet.create({ centered: { textAlign: 'center' } });
