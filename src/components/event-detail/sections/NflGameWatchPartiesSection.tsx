import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isDiscoveryFetchError } from '@/domain/discovery/fetchResult';
import {
  findWatchPartiesForNflGame,
  isNflScheduleGameEvent,
  type NflGameEventInput,
} from '@/domain/event-detail/nflWatchParties';
import { joinLine } from '@/domain/events/labels/displayText';
import { isAllDayEvent } from '@/domain/events/time/allDayEvent';
import { useEventDetailScopedResource } from '@/hooks/event-detail/useEventDetailScopedResource';
import { useOpenEvent } from '@/hooks/events/useOpenEvent';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { fetchPublicWatchEventsForDiscovery } from '@/services/discovery/events/cityFeed';

import { PageSection } from '../frame/PageSection';

const CITY_EVENTS_LIMIT = 150;

export function NflGameWatchPartiesSection({
  gameEvent,
}: {
  gameEvent: NflGameEventInput & { timeZone?: string };
}) {
  const { t } = useAppTranslation();
  const { formatEventTimeShort } = useClockTexts();
  const openEvent = useOpenEvent('nfl_game');
  const { eventId, cityKey, timeZone } = gameEvent;
  const isGame = isNflScheduleGameEvent(gameEvent);
  const load = () => fetchPublicWatchEventsForDiscovery({ cityKey, limit: CITY_EVENTS_LIMIT });
  const { value: city } = useEventDetailScopedResource(isGame ? eventId : null, load, null, cityKey);
  if (!isGame || !city) return null;
  // If a failed read returned no events, don't say that there are no watch parties.
  if (city.events.length === 0 && isDiscoveryFetchError(city.sourceStatus, city.debugReason)) return null;

  const parties = findWatchPartiesForNflGame(gameEvent, city.events);
  return (
    <PageSection title={t('matchHub.watchParties')} testID="nfl-game-watch-parties">
      {parties.length === 0 ? (
        <Text variant="supporting" color="v3TextSecondary">
          {t('matchHub.emptyWatchParties')}
        </Text>
      ) : (
        <ListGroup>
          {parties.map((party) => (
            <ListRow
              key={party.id}
              icon="tv-outline"
              title={party.title}
              subtitle={joinLine(
                party.venue.name,
                formatEventTimeShort(party.startTime, { allDay: isAllDayEvent(party), timeZone }),
              )}
              onPress={() => openEvent(party)}
              testID={`nfl-game-watch-party-${party.id}`}
            />
          ))}
        </ListGroup>
      )}
    </PageSection>
  );
}
