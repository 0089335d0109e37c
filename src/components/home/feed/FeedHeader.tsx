import { type ReactNode, useDeferredValue } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';

import { LoadingState } from '@design/states/LoadingState';
import { Notice } from '@design/states/Notice';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CuratedDirectoryEntry } from '@/components/curated/home/CuratedDirectoryEntry';
import { FestivalScheduleHomeTeaser } from '@/components/festivals/FestivalScheduleHomeTeaser';
import { DiscoveryLocationBanners } from '@/components/geography/DiscoveryLocationBanners';
import { lazySportsScreen } from '@/components/shell/lazyScreen';
import { visibleMixExplorationEventIds } from '@/domain/home/feed/rails';
import { SUPER_BOWL_LXI_ID } from '@/domain/sports/majorEvents/tournaments';
import { useOpenEvent } from '@/hooks/events/useOpenEvent';
import type { EventsFeedView } from '@/hooks/home/feed/useEventsFeedView';
import { useIsMajorEventActive } from '@/hooks/sports/useActiveMajorEvent';
import { useMatchday } from '@/hooks/sports/useMatchday';

import { ApprovedCityPartnerSpotlight } from './ApprovedCityPartnerSpotlight';
import { CategoryTiles } from './CategoryTiles';
import { DiscoveryIntro } from './DiscoveryIntro';
import { EventRail } from './EventRail';
import { SceneStatusSection } from './SceneStatusSection';
import { TonightSurprise } from './TonightSurprise';

// Loaded lazily, because few members need it.
const HomeSports = lazySportsScreen((screens) => screens.HomeSports, null);

interface FeedHeaderProps {
  view: EventsFeedView;
  endsAtRail: boolean;
  onWelcomeLayout: (event: LayoutChangeEvent) => void;
}

export function FeedHeader({ view, endsAtRail, onWelcomeLayout }: FeedHeaderProps) {
  const { t } = useAppTranslation();
  const { anchor, feed, status, isNarrowed } = view;
  const isLoaded = status !== 'skeleton';
  // A prefetched feed appears right after the first render, so don't show a skeleton before that.
  const isPastFirstRender = useDeferredValue(true, false);

  const locationReminder = isLoaded && !isNarrowed && !endsAtRail && (
    <DiscoveryLocationBanners location={anchor.location} only="reminder" />
  );

  return (
    <View style={styles.header}>
      <DiscoveryIntro anchor={anchor} onWelcomeLayout={onWelcomeLayout} />
      {isLoaded && !isNarrowed && <DiscoveryLocationBanners location={anchor.location} only="questions" />}
      {isLoaded && !isNarrowed && <ApprovedCityPartnerSpotlight cityKey={view.cityKey} />}
      {feed.showFallbackBanner && feed.fallbackBannerCopy ? (
        <Notice
          message={feed.fallbackBannerCopy}
          actionLabel={t('common.retry')}
          onAction={feed.isRecovered ? view.refresh : undefined}
          style={styles.inset}
          testID="home-fallback-banner"
        />
      ) : null}
      {status === 'events' && !isNarrowed ? (
        <Suggestions key={view.tripKey} view={view} endsAtRail={endsAtRail}>
          {locationReminder}
        </Suggestions>
      ) : (
        locationReminder
      )}
      {isLoaded && !isNarrowed && !endsAtRail && <Sports view={view} />}
      {feed.events.length > 0 && !endsAtRail && <CategoryTiles />}
      {isLoaded && !isNarrowed && !endsAtRail && (
        <SceneStatusSection anchor={anchor} cityKey={view.cityKey} refreshing={view.refreshing} />
      )}
      {isLoaded && !isNarrowed && !endsAtRail && (
        <View style={styles.inset}>
          <CuratedDirectoryEntry />
        </View>
      )}
      {!isLoaded && isPastFirstRender && (
        <LoadingState variant="skeleton-feed" label={t('home.eventsLoading')} testID="events-feed-loading" />
      )}
    </View>
  );
}

/** A separate component, so that the tournament calendar isn't loaded while only the first rail is shown. */
function Sports({ view: { cityKey, anchor, allEvents } }: Pick<FeedHeaderProps, 'view'>) {
  const isSuperBowlNear = useIsMajorEventActive(SUPER_BOWL_LXI_ID);
  const isShown = useMatchday().matchdayEnabled || isSuperBowlNear;
  return isShown && <HomeSports cityKey={cityKey} cityName={anchor.cityLabel} events={allEvents} />;
}

interface SuggestionsProps extends Pick<FeedHeaderProps, 'view' | 'endsAtRail'> {
  children: ReactNode;
}

function Suggestions({ view, endsAtRail, children }: SuggestionsProps) {
  const { t } = useAppTranslation();
  const { content, feed } = view;
  const explorationIds = visibleMixExplorationEventIds(content.forYouRail, feed.weights);

  return (
    <>
      <EventRail
        title={t('home.feed.forYou')}
        events={content.forYouRail}
        isAwaited={content.isForYouAwaited}
        explain={({ id }) => (explorationIds.has(id) ? t('home.feed.exploration') : undefined)}
        testID="home-for-you-rail"
      />
      {children}
      {!endsAtRail && <FurtherSuggestions view={view} />}
    </>
  );
}

function FurtherSuggestions({ view: { content, feed, allEvents } }: { view: EventsFeedView }) {
  const { t } = useAppTranslation();
  const openEvent = useOpenEvent('home-festival');

  return (
    <>
      <EventRail
        title={t('home.feed.becauseYouFollow')}
        events={content.followRail}
        isAwaited={content.isFollowAwaited}
        explain={({ id }) => content.followedEntityNameByEventId.get(id)}
        testID="home-follow-rail"
      />
      {content.festivalHub && (
        <View style={styles.inset}>
          <FestivalScheduleHomeTeaser
            hub={content.festivalHub}
            cityName={feed.anchor.cityLabel}
            onPressHub={openEvent}
          />
        </View>
      )}
      <TonightSurprise feed={feed} events={allEvents} />
    </>
  );
}

const styles = StyleSheet.create({
  header: { gap: 12 },
  inset: { marginHorizontal: Spacing.screenPadding },
});
