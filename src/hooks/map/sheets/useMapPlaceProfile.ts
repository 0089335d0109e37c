/*
 * Collects what the map's sheet shows about the place of one pin. The place's own events are
 * joined with the map's events into the upcoming list, and the ids in that list feed the social
 * query. The place row, activity and social summary load separately, so the sheet can show the
 * pin's own data first and fill in the rest as it arrives.
 */
import { useMemo } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { isUuid } from '@/core/text/uuid';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { MapPin } from '@/domain/map/pins/mapPin';
import { buildPlacePulseLines } from '@/domain/map/sheets/placeActivity';
import { listSheetEvents } from '@/domain/map/sheets/upcomingEvents';
import { findUpcomingEventsForWatchSpot } from '@/domain/places/eventPlaceMatch';
import {
  formatMapPlaceSourceLabel,
  resolveMapPlaceFanPassportLines,
  resolveMapPlaceSourceKind,
} from '@/domain/places/text/placeLines';
import { resolveFanPassportInterestProfile } from '@/domain/ranking/taste/fanInterestProfile';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useListedEvents } from '@/hooks/events/useListedEvents';
import { useHasActiveLiveSession } from '@/hooks/live/useActiveLiveSessions';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import { fetchEventsAtPlace } from '@/services/discovery/events/placeEvents';
import { fetchCachedPlacePinDetail } from '@/services/map/mapCaches';
import { fetchPlacePulseActivity, fetchPlaceSocialSummary } from '@/services/map/placeProfile';
import { fetchWatchPlaceById } from '@/services/places/watchPlaceReads';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { useFollowStore } from '@/stores/social/useFollowStore';

/**
 * A single array, so that renders before the own events arrive pass on the same reference.
 */
const NO_EVENTS: DiscoveryEvent[] = [];

async function readPlace(placeId: string) {
  const { data } = await fetchCachedPlacePinDetail(placeId, () => fetchWatchPlaceById(placeId));
  return data;
}

export function useMapPlaceProfile(pin: MapPin, events: readonly DiscoveryEvent[]) {
  const { t } = useAppTranslation();
  const { placeId, goingCount } = pin;
  const anchor = useDiscoveryCityAnchor();
  // The pin's own city goes before the anchor's, because the pin may lie in another city than home
  // shows. The key falls back only on null or undefined, while the name below also falls back when
  // it is empty.
  const cityKey = pin.cityKey ?? anchor.backendCityKey;
  const cityName = pin.cityName || anchor.cityName;
  const profile = useProfileStore((store) => store.profile);
  const onboarding = useOnboardingStore((store) => store.state);
  const follows = useFollowStore((store) => store.follows);

  // Load the place's own events, because the map contains only some of a busy city's events, and none after a failed
  // read.
  const scope = isUuid(placeId) ? placeId : null;
  // A pin whose id is not a UUID has a null scope. This read and the three below then get a null
  // key, and the pin relies on the map's events.
  const own = useScopedValue(scope, () => fetchEventsAtPlace(placeId), useWhileOpen());
  const ownEvents = useListedEvents(own.value ?? NO_EVENTS);
  // Both lists are searched, so the map's events fill the sheet until the own events arrive, and
  // also if that read fails.
  const upcomingEvents = useMemo(
    () => listSheetEvents(findUpcomingEventsForWatchSpot(pin, [...ownEvents, ...events])),
    [pin, events, ownEvents],
  );
  // Follows can point to other subjects than users, so these are filtered out first. A followed
  // user without a name gets the translated word for a friend.
  const socialQuery = {
    placeId,
    eventIds: upcomingEvents.map(({ id }) => id),
    followedUsers: follows
      .filter(({ subjectType }) => subjectType === 'user')
      .map(({ subjectKey, displayName }) => ({
        userId: subjectKey,
        displayName: displayName || t('map.place.friend'),
      })),
    pinGoingCount: goingCount,
  };

  // If one of these reads fails, only its part is missing.
  const { value: placeRow = null } = useScopedValue(scope, () => readPlace(placeId));
  const { value: activity = [] } = useScopedValue(scope, () => fetchPlacePulseActivity(placeId));
  // The query object is new on each render, so its JSON text serves as the key. Equal contents
  // give the same key and no new read. A changed going count, follow or upcoming event gives a new
  // one, so the summary is read again once the place's own events extend the list.
  const { value: social = null } = useScopedValue(scope && JSON.stringify(socialQuery), () =>
    fetchPlaceSocialSummary(socialQuery),
  );
  // The live check uses the pin's id directly and is switched off for ids that are not UUIDs.
  const live = useHasActiveLiveSession({ placeId, cityKey, enabled: isUuid(placeId) });
  const interests = resolveFanPassportInterestProfile({
    profile,
    onboarding,
    cityName,
    backendCityKey: cityKey,
  });

  // Fields of the loaded row win over those of the pin. Until the row arrives, the source label is
  // worked out from the pin's verification alone, so it can change when the row loads. `cityKey`
  // may be missing, but `requestCity` then falls back to the anchor's `cityKey`.
  return {
    cityKey,
    /** The city to send when the member asks staff to correct the place or to add its events. */
    requestCity: { cityKey: cityKey ?? anchor.cityKey, cityName },
    upcomingEvents,
    /** False until the place's own events have loaded. Until then, there may be more events. */
    areEventsKnown: !scope || own.hasLoaded,
    placeRow,
    websiteUrl: placeRow?.websiteUrl,
    phone: placeRow?.phone,
    social,
    live,
    activityLines: buildPlacePulseLines(activity),
    fanPassportLines: resolveMapPlaceFanPassportLines(pin, interests),
    sourceLabel: formatMapPlaceSourceLabel(
      resolveMapPlaceSourceKind({
        verificationLevel: placeRow?.verificationLevel ?? pin.verificationLevel,
        verification: placeRow?.verification ?? pin.verification,
        submissionStatus: placeRow?.submissionStatus,
        sourceName: placeRow?.sourceName,
      }),
    ),
  };
}
