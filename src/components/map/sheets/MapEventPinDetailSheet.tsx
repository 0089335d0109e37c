import { router } from 'expo-router';
import { useEffect } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatCount } from '@/core/format/counts';
import { getEventCardCategoryId } from '@/domain/events/card/cardSigns';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { joinLine } from '@/domain/events/labels/displayText';
import { formatEventLocation } from '@/domain/events/labels/shareLocation';
import { resolveEventTicketSourceLine } from '@/domain/events/tickets/ticketCopy';
import { isFestivalHubInFeed } from '@/domain/festivals/homeModules';
import { localizeAddress } from '@/domain/geography/localizedCityNames';
import type { MapPin } from '@/domain/map/pins/mapPin';
import { resolveMapCardImage } from '@/domain/map/sheets/cardImage';
import { resolveMapEventCardTitle, resolveMapPlaceCardTitle } from '@/domain/map/sheets/cardText';
import { formatGoingLine, formatSheetStartTime } from '@/domain/map/sheets/upcomingEvents';
import type { MapDirectionsTarget } from '@/domain/map/walkingRoute';
import { formatPlaceDistanceLabel } from '@/domain/places/placeDistance';
import {
  formatEventCategoryLabel,
  resolveEventAboutLine,
  resolvePublicEventVibeLine,
} from '@/domain/share/publicEventLines';
import { useCardEvent } from '@/hooks/events/useCardEvent';
import { useFreshMapPreviewCoordinates } from '@/hooks/map/sheets/useFreshMapPreviewCoordinates';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { canOpenMapDirections } from '@/services/map/externalDirections';
import { openEventShareSheet } from '@/stores/share/eventShareActions';

import { MapPreviewSheet } from './MapPreviewSheet';
import { MapSheetActionButton, MapSheetIconButton } from './MapSheetActionRow';
import { MapSheetDetailRow, MapSheetDetailSection } from './MapSheetDetailSection';
import { MapSheetHeading } from './MapSheetHeading';

type MapEventPinDetailSheetProps = {
  pin: MapPin;
  event: DiscoveryEvent;
  onDismiss: () => void;
  onViewEvent: (event: DiscoveryEvent) => void;
  onDirections: (target: MapDirectionsTarget) => void;
  onShowVenue: () => void;
};

/** Closes once the event is over or no longer listed, because its pin then disappears from the map. */
export function MapEventPinDetailSheet({
  pin,
  event: opened,
  onDismiss,
  onViewEvent,
  onDirections,
  onShowVenue,
}: MapEventPinDetailSheetProps) {
  const { t } = useAppTranslation();
  const { byClock } = useClockTexts();
  const current = useCardEvent(opened);
  const event = current ?? opened;
  const isListed = current !== null;
  useEffect(() => {
    if (!isListed) onDismiss();
  }, [isListed, onDismiss]);
  const position = useFreshMapPreviewCoordinates();

  const { goingCount } = event;
  const isFestivalHub = isFestivalHubInFeed(event);
  const placeTitle = resolveMapPlaceCardTitle(pin);
  const title = resolveMapEventCardTitle(event, pin) ?? placeTitle;
  const category = formatEventCategoryLabel(getEventCardCategoryId(event));
  const where = {
    venueName: pin.venueName || event.venue.name,
    city: event.venue.location.city || pin.cityName,
    cityKey: pin.cityKey,
    addressDisplay: pin.addressDisplay,
  };
  const target = pin.isApproximate ? null : { lat: pin.lat, lng: pin.lng, label: pin.venueName };
  const starts = byClock(() => formatSheetStartTime(event));
  const going = goingCount > 0 ? formatCount(goingCount) : null;
  const liveNow = event.hereNowCount ? t('home.filters.liveNow') : null;
  const status = isFestivalHub
    ? t('map.details.festivalHub')
    : (liveNow ?? joinLine(formatGoingLine(event), starts));

  const share = () =>
    openEventShareSheet(
      { ...where, eventId: event.id, title, startTime: event.startTime, imageUrl: event.image },
      'map_marker',
      { intent: 'share' },
    );

  return (
    <MapPreviewSheet
      testID="map-event-pin-detail-sheet"
      title={title}
      onDismiss={onDismiss}
      headerActions={
        <MapSheetIconButton
          icon="share-outline"
          label={t('a11y.shareEvent')}
          onPress={share}
          testID="map-event-pin-share-button"
        />
      }
      actions={
        <>
          {isFestivalHub && (
            <MapSheetActionButton
              variant="primary"
              label={t('festivalHub.viewSchedule')}
              testID="map-event-pin-view-schedule"
              onPress={() =>
                router.push({ pathname: '/event/[id]/schedule', params: { id: event.id, title } })
              }
            />
          )}
          <MapSheetActionButton
            variant={isFestivalHub ? 'secondary' : 'primary'}
            label={t(isFestivalHub ? 'festivalHub.festivalRoom' : 'common.viewEvent')}
            testID="map-event-pin-view-event"
            onPress={() => onViewEvent(event)}
          />
          {canOpenMapDirections(target) && (
            <MapSheetActionButton
              label={t('placeDetail.directions')}
              testID="map-event-pin-directions"
              onPress={() => onDirections(target)}
            />
          )}
        </>
      }
      details={
        <MapSheetDetailSection title={t('map.details.aboutEvent')}>
          <MapSheetDetailRow label={t('map.details.starts')} value={starts} />
          <MapSheetDetailRow label={t('map.details.venue')} value={placeTitle} onPress={onShowVenue} />
          <MapSheetDetailRow
            label={t('map.details.address')}
            value={pin.addressDisplay && localizeAddress(pin.addressDisplay, pin.cityKey, t)}
          />
          <MapSheetDetailRow label={t('map.details.type')} value={category} />
          <MapSheetDetailRow label={t('map.details.crowd')} value={liveNow} />
          <MapSheetDetailRow label={t('map.details.going')} value={going} />
          <MapSheetDetailRow label={t('map.details.vibe')} value={resolvePublicEventVibeLine(event.tags)} />
          <MapSheetDetailRow
            label={t('map.details.about')}
            value={resolveEventAboutLine(event.description)}
          />
          <MapSheetDetailRow label={t('map.details.tickets')} value={resolveEventTicketSourceLine(event)} />
        </MapSheetDetailSection>
      }
    >
      <MapSheetHeading
        image={resolveMapCardImage({ pin, event })}
        imageTestID="map-event-pin-hero-image"
        eyebrow={category}
        title={title}
        location={formatEventLocation(where) || placeTitle}
        status={{
          text: joinLine(status, formatPlaceDistanceLabel(position, target)),
          live: liveNow !== null,
        }}
      />
    </MapPreviewSheet>
  );
}
