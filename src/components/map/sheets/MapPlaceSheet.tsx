import { useRouter } from 'expo-router';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { isUuid } from '@/core/text/uuid';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { joinLine } from '@/domain/events/labels/displayText';
import { localizeAddress } from '@/domain/geography/localizedCityNames';
import type { MapPin } from '@/domain/map/pins/mapPin';
import { resolveMapCardImage } from '@/domain/map/sheets/cardImage';
import {
  resolveMapPlaceCardTitle,
  resolveMapPlaceCategoryLine,
  resolveMapPlaceLocationLine,
} from '@/domain/map/sheets/cardText';
import { resolveWatchSpotStatusLine } from '@/domain/map/sheets/placeStatus';
import type { MapDirectionsTarget } from '@/domain/map/walkingRoute';
import { formatPlaceDistanceLabel } from '@/domain/places/placeDistance';
import type { PlaceRequestType } from '@/domain/places/requests/placeRequest';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useFreshMapPreviewCoordinates } from '@/hooks/map/sheets/useFreshMapPreviewCoordinates';
import { useMapPlaceProfile } from '@/hooks/map/sheets/useMapPlaceProfile';
import { useMapPlaceCreateScene } from '@/hooks/map/useMapPlaceCreateScene';
import { canOpenMapDirections } from '@/services/map/externalDirections';
import { callPlaceOrShowNumber, openPlaceWebsite } from '@/services/places/placeContact';
import { showPlaceRequestResultAlert } from '@/services/places/placeRequestAlert';
import { submitUnifiedPlaceRequest } from '@/services/places/placeRequests';
import { shareMapPlace } from '@/stores/share/sharePlace';
import { showActionMenu } from '@/stores/shell/useActionMenuStore';

import { MapPlaceFanPassportSection } from './MapPlaceFanPassportSection';
import { MapPlaceNeighborsSection } from './MapPlaceNeighborsSection';
import { MapPlacePulseSection } from './MapPlacePulseSection';
import { MapPlaceFriendsPeek, MapPlaceSocialSection } from './MapPlaceSocialSection';
import { MapPlaceUpcomingSection } from './MapPlaceUpcomingSection';
import { MapPreviewSheet } from './MapPreviewSheet';
import { MapSheetActionButton, MapSheetIconButton } from './MapSheetActionRow';
import { MapSheetDetailRow, MapSheetDetailSection } from './MapSheetDetailSection';
import { MapSheetHeading } from './MapSheetHeading';

type MapPlaceSheetProps = {
  pin: MapPin;
  /** All events that the map has loaded. */
  events: readonly DiscoveryEvent[];
  onDismiss: () => void;
  onViewEvent: (event: DiscoveryEvent) => void;
  onDirections: (target: MapDirectionsTarget) => void;
  onViewPlace: (placeId: string) => void;
};

export function MapPlaceSheet({
  pin,
  events,
  onDismiss,
  onViewEvent,
  onDirections,
  onViewPlace,
}: MapPlaceSheetProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const launchCreateSceneAtPlace = useMapPlaceCreateScene();
  const position = useFreshMapPreviewCoordinates();
  const profile = useMapPlaceProfile(pin, events);
  const { attempt } = useSingleAttempt<'request'>();
  const { cityKey, upcomingEvents, placeRow, websiteUrl, phone, social, live, activityLines } = profile;

  const { lat, lng, placeId } = pin;
  const name = resolveMapPlaceCardTitle(pin);
  const address = pin.addressDisplay ?? placeRow?.addressDisplay;
  const target = pin.isApproximate ? null : { lat, lng, label: name };
  const status = resolveWatchSpotStatusLine({ pin, upcomingEvents });
  const statusText = status.live || profile.areEventsKnown ? status.text : null;

  const request = (requestType: PlaceRequestType) =>
    void attempt('request', async () =>
      showPlaceRequestResultAlert(
        await submitUnifiedPlaceRequest({
          requestType,
          name,
          ...profile.requestCity,
          addressDisplay: address ?? undefined,
          lat: target?.lat,
          lng: target?.lng,
          venueType: pin.placeCategory ?? pin.venueType ?? undefined,
          submittedVia: `map_spot_sheet:${placeId}`,
          linkedWatchPlaceId: isUuid(placeId) ? placeId : undefined,
        }),
      ),
    );

  const handleCreateScene = () => launchCreateSceneAtPlace({ placeId, cityKey });
  const handleRequestEvents = () => request('event_place_request');

  function handleMore() {
    showActionMenu(name, undefined, [
      { text: t('map.requestCorrection'), onPress: () => request('correction_request') },
      { text: t('map.reportIssue'), onPress: () => request('report_issue') },
      { text: t('common.cancel'), style: 'cancel' },
    ]);
  }

  return (
    <MapPreviewSheet
      testID="map-place-sheet"
      title={name}
      onDismiss={onDismiss}
      headerActions={
        <>
          {target && (
            <MapSheetIconButton
              icon="share-outline"
              label={t('map.place.share')}
              onPress={() => void shareMapPlace({ name, address, lat, lng })}
            />
          )}
          <MapSheetIconButton icon="ellipsis-horizontal" label={t('map.place.more')} onPress={handleMore} />
        </>
      }
      extras={
        <>
          <MapPlacePulseSection compact session={live.session} activityLines={activityLines} />
          <MapPlaceFriendsPeek social={social} />
        </>
      }
      actions={
        <>
          {canOpenMapDirections(target) && (
            <MapSheetActionButton
              variant="primary"
              label={t('placeDetail.directions')}
              onPress={() => onDirections(target)}
            />
          )}
          {isUuid(placeId) && (
            <MapSheetActionButton
              label={t('map.place.viewVenue')}
              onPress={() => router.push({ pathname: '/place/[id]', params: { id: placeId } })}
              testID="map-place-view-venue"
            />
          )}
          <MapSheetActionButton
            label={t('create.actions.story_clip.title')}
            onPress={handleCreateScene}
            testID="map-place-create-scene"
          />
          {websiteUrl ? (
            <MapSheetActionButton
              label={t('map.details.website')}
              onPress={() => void openPlaceWebsite(websiteUrl)}
            />
          ) : null}
          {phone ? (
            <MapSheetActionButton
              label={t('map.place.call')}
              onPress={() => void callPlaceOrShowNumber(phone)}
            />
          ) : null}
        </>
      }
      details={
        <>
          {(upcomingEvents.length > 0 || profile.areEventsKnown) && (
            <MapPlaceUpcomingSection
              events={upcomingEvents}
              onEventPress={onViewEvent}
              onCreateScene={handleCreateScene}
              onRequestEvents={handleRequestEvents}
            />
          )}
          <MapPlaceNeighborsSection pin={pin} onPlacePress={onViewPlace} />
          <MapPlaceSocialSection social={social} pulseLines={activityLines} />
          <MapPlacePulseSection session={live.session} activityLines={activityLines} />
          <MapPlaceFanPassportSection lines={profile.fanPassportLines} />
          <MapSheetDetailSection title={t('map.details.aboutPlace')}>
            <MapSheetDetailRow label={t('map.details.about')} value={pin.spotDescription} />
            <MapSheetDetailRow
              label={t('map.details.website')}
              value={websiteUrl}
              onPress={() => void openPlaceWebsite(websiteUrl)}
            />
            <MapSheetDetailRow
              label={t('map.details.phone')}
              value={phone}
              onPress={() => void callPlaceOrShowNumber(phone)}
            />
            <MapSheetDetailRow label={t('map.details.source')} value={profile.sourceLabel} />
          </MapSheetDetailSection>
        </>
      }
    >
      <MapSheetHeading
        image={resolveMapCardImage({ pin, placeImageUrl: placeRow?.imageUrl })}
        eyebrow={resolveMapPlaceCategoryLine(pin) ?? t('map.details.venue')}
        title={name}
        location={(address && localizeAddress(address, pin.cityKey, t)) ?? resolveMapPlaceLocationLine(pin)}
        status={{ ...status, text: joinLine(statusText, formatPlaceDistanceLabel(position, target)) }}
      />
    </MapPreviewSheet>
  );
}
