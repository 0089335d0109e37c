import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { AppRefreshControl } from '@design/layout/AppRefreshControl';
import { LONG_LIST } from '@design/layout/longList';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PageSection } from '@/components/event-detail/frame/PageSection';
import { lazyWorldCupScreen } from '@/components/shell/lazyScreen';
import { getCurrentSportsMomentOrder, resolveLocalSportsMoment } from '@/domain/sports/majorEvents/moments';
import { filterYearRoundMatchdayEvents, selectMatchdayComingUpEvents } from '@/domain/sports/matchdayWindows';
import { useHasSettled } from '@/hooks/reads/useHasSettled';
import { useCampaignSwitches } from '@/hooks/sports/useCampaignSwitches';
import { useMatchday } from '@/hooks/sports/useMatchday';
import { useMatchdayFeed } from '@/hooks/sports/useMatchdayFeed';
import { useTodayGames } from '@/hooks/sports/useTodayGames';

import { EventSection } from '../EventSection';
import { ActiveMajorEventEntry } from './ActiveMajorEventEntry';
import { MajorSportsMomentCard, MajorSportsMomentsHero } from './MajorSportsMoments';
import { TodayGames } from './TodayGames';

const WorldCupMatchday = lazyWorldCupScreen((screens) => screens.WorldCupMatchday, null);

export function MatchdayFeed({ isActive }: { isActive: boolean }) {
  const [randomMatchday, setRandomMatchday] = useState(false);
  const [isRefreshing, setRefreshing] = useState(false);
  const feed = useMatchdayFeed({ randomMatchday, isInView: isActive });
  const today = useTodayGames(feed.cityKey || null, isActive);
  const matchday = useMatchday();

  async function refresh() {
    setRefreshing(true);
    await Promise.all([feed.refresh(), today.refresh()]);
    setRefreshing(false);
  }

  return (
    <ScrollView
      {...LONG_LIST}
      refreshControl={<AppRefreshControl refreshing={isRefreshing} onRefresh={() => void refresh()} />}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.content}
      testID="home-matchday-feed"
    >
      <MajorSportsMomentsHero cityKey={feed.cityKey || null} />
      {matchday.campaignEntryPointsEnabled ? (
        <WorldCupMatchday isActive={isActive} isRefreshing={isRefreshing} />
      ) : (
        <ActiveMajorEventEntry />
      )}
      <Moments cityKey={feed.cityKey} />
      <TodayGames games={today.games} notice={today.notice} />
      <CityScenes
        key={feed.cityKey}
        feed={feed}
        areGamesAwaited={isActive && !today.hasSettled}
        onRetry={() => void refresh()}
        onTryRandom={() => setRandomMatchday(true)}
      />
    </ScrollView>
  );
}

function Moments({ cityKey }: { cityKey: string }) {
  const { t } = useAppTranslation();
  useCampaignSwitches();
  const moments = getCurrentSportsMomentOrder(undefined, cityKey);
  const localMoment = resolveLocalSportsMoment(cityKey);
  if (moments.length === 0) return null;
  return (
    <PageSection title={t('matchday.moments')} testID="matchday-moments">
      <View>
        {moments.map((id) => (
          <MajorSportsMomentCard key={id} eventId={id} locallyPrioritized={id === localMoment} />
        ))}
      </View>
    </PageSection>
  );
}

interface CityScenesProps {
  feed: ReturnType<typeof useMatchdayFeed>;
  /** Whether today's games are still loading. They appear above these events. */
  areGamesAwaited: boolean;
  onRetry: () => void;
  onTryRandom: () => void;
}

function CityScenes({ feed, areGamesAwaited, onRetry, onTryRandom }: CityScenesProps) {
  const { t } = useAppTranslation();
  const isLoading = !feed.hasLoadedInitialData;
  const hasSettled = useHasSettled(isLoading, areGamesAwaited);
  const { randomMatchday, tripStart, cityLabel } = feed;
  const isTrip = tripStart !== null;
  const isWide = randomMatchday || isTrip;
  const soon = isWide ? feed.events : filterYearRoundMatchdayEvents(feed.events);
  const comingUp = isWide ? [] : selectMatchdayComingUpEvents(feed.events);
  const tryRandom = isWide
    ? undefined
    : { actionLabel: t('matchday.discovery.tryRandom'), onAction: onTryRandom };

  if (isLoading || !hasSettled)
    return <LoadingState variant="skeleton-feed" bleeds testID="home-matchday-loading" />;
  if (feed.loadError && feed.events.length === 0) {
    return (
      <EmptyState
        variant="v6"
        title={t('matchday.yearRoundErrorTitle')}
        body={t('matchday.yearRoundErrorBody')}
        actionLabel={t('common.tryAgain')}
        onAction={onRetry}
        testID="home-matchday-error-state"
        actionTestID="home-matchday-error-retry"
      />
    );
  }
  if (soon.length + comingUp.length === 0) {
    const wideBody = isTrip ? 'matchday.discovery.tripEmptyBody' : 'matchday.discovery.randomEmptyBody';
    return (
      <EmptyState
        variant="v6"
        title={
          cityLabel.trim()
            ? t('matchday.yearRoundEmptyTitleForCity', { city: cityLabel.trim() })
            : t('matchday.yearRoundEmptyTitle')
        }
        body={t(isWide ? wideBody : 'matchday.yearRoundEmptyBody')}
        {...tryRandom}
        testID="home-matchday-empty-state"
        actionTestID="home-matchday-empty-try-random"
      />
    );
  }
  return (
    <>
      <InlineError message={feed.loadError && t('errors.refreshFailed')} onRetry={onRetry} />
      <EventSection
        key={randomMatchday ? 'random' : 'soon'}
        title={t(
          isTrip ? 'matchday.duringTrip' : randomMatchday ? 'matchday.nextTwoWeeks' : 'matchday.nextTwoDays',
        )}
        events={soon}
        source="matchday"
        testID="matchday-soon"
      />
      <EventSection
        title={t('matchday.comingUp')}
        events={comingUp}
        source="matchday"
        testID="matchday-coming-up"
      />
      {tryRandom && <GhostButton label={tryRandom.actionLabel} onPress={tryRandom.onAction} />}
    </>
  );
}

const styles = StyleSheet.create({
  content: {
    flexGrow: 1,
    gap: 24,
    paddingTop: 4,
    paddingBottom: 72,
    paddingHorizontal: Spacing.screenPadding,
  },
});
