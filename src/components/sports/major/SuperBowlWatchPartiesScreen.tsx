import { useRouter } from 'expo-router';

import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventCard } from '@/components/events/card/EventCard';
import { FilterListScreen } from '@/components/lists/FilterListScreen';
import { SUPER_BOWL_LXI_MATCH } from '@/domain/sports/majorEvents/tournamentFixtures';
import { useOpenEvent } from '@/hooks/events/useOpenEvent';
import { useSuperBowlFeed } from '@/hooks/sports/useSuperBowlFeed';
import { pushHrefOnce } from '@/services/shell/navigation/pushOnce';

interface SuperBowlWatchPartiesScreenProps {
  title: string;
  liveOnly?: boolean;
  testID: string;
}

export function SuperBowlWatchPartiesScreen({
  title,
  liveOnly = false,
  testID,
}: SuperBowlWatchPartiesScreenProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const openEvent = useOpenEvent('super-bowl');
  const { events, isLoading, hasFailed, refresh } = useSuperBowlFeed();
  const items = liveOnly ? events.filter(({ status }) => status === 'live_now') : events;
  const isUnavailable = hasFailed && events.length === 0;

  return (
    <FilterListScreen
      title={title}
      items={items}
      keyExtractor={({ id }) => id}
      renderItem={(event) => (
        <EventCard
          variant="compact"
          event={event}
          onPress={openEvent}
          style={{ marginBottom: 10 }}
          testID={`super-bowl-list-card-${event.id}`}
        />
      )}
      listHeaderComponent={
        liveOnly ? null : (
          <ListGroup style={{ marginBottom: 12 }}>
            <ListRow
              icon="american-football-outline"
              title={t('superBowl.aboutGame')}
              onPress={() =>
                pushHrefOnce(router, { pathname: '/match/[id]', params: { id: SUPER_BOWL_LXI_MATCH.id } })
              }
              testID="super-bowl-match-link"
            />
          </ListGroup>
        )
      }
      isLoading={isLoading && events.length === 0}
      isOutdated={hasFailed && events.length > 0}
      onRefresh={refresh}
      empty={
        isUnavailable
          ? {
              icon: 'cloud-offline-outline',
              title: t('errors.couldNotLoad'),
              body: t('matchHub.eventsFailed'),
              actionLabel: t('common.tryAgain'),
              onAction: () => void refresh(),
            }
          : {
              icon: 'american-football-outline',
              title: t(liveOnly ? 'superBowl.nothingLive' : 'superBowl.noWatchPartiesYet'),
              body: t(liveOnly ? 'superBowl.emptyLiveBody' : 'superBowl.emptyBody'),
            }
      }
      testID={testID}
    />
  );
}

export function SuperBowlWatchPartiesRoute() {
  const { t } = useAppTranslation();
  return (
    <SuperBowlWatchPartiesScreen
      title={t('superBowl.watchPartiesTitle')}
      testID="super-bowl-watch-parties-screen"
    />
  );
}

export function SuperBowlLiveRoute() {
  const { t } = useAppTranslation();
  return (
    <SuperBowlWatchPartiesScreen
      liveOnly
      title={t('superBowl.liveNowTitle')}
      testID="super-bowl-live-screen"
    />
  );
}
