import { useCallback, useEffect, useMemo, useState } from 'react';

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
} from '@/domain/places/placeLines';
import { resolveFanPassportInterestProfile } from '@/domain/ranking/taste/fanInterestProfile';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useHasActiveLiveSession } from '@/hooks/live/useActiveLiveSessions';
import { fetchPlacePulseActivity, fetchPlaceSocialSummary } from '@/services/map/placeProfile';
import { fetchWatchPlaceById } from '@/services/places/watchPlaceReads';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { useFollowStore } from '@/stores/social/useFollowStore';
import { useAppTranslation } from '@i18n/useAppTranslation';

export type MapPlaceProfile = ReturnType<typeof useMapPlaceProfile>;

/** What `read` answers for a place with a backend id. It is never the answer for the place before. */
function usePlaceRead<Answer>(placeId: string, read: (placeId: string) => Promise<Answer>): Answer | null {
  const [held, setHeld] = useState<{ placeId: string; answer: Answer }>();
  useEffect(() => {
    if (!isUuid(placeId)) return undefined;
    let isCurrent = true;
    read(placeId).then(
      (answer) => isCurrent && setHeld({ placeId, answer }),
      // The sheet is of use with what the pin holds.
      () => undefined,
    );
    return () => {
      isCurrent = false;
    };
  }, [placeId, read]);
  return held?.placeId === placeId ? held.answer : null;
}

/** What the place sheet shows beyond the pin itself. It fills in as the reads complete. */
export function useMapPlaceProfile(pin: MapPin, events: readonly DiscoveryEvent[]) {
  const { t } = useAppTranslation();
  const { placeId, goingCount } = pin;
  const anchor = useDiscoveryCityAnchor();
  const cityKey = pin.cityKey ?? anchor.backendCityKey;
  const cityName = pin.cityName || anchor.cityName;
  const profile = useProfileStore((store) => store.profile);
  const onboarding = useOnboardingStore((store) => store.state);
  const follows = useFollowStore((store) => store.follows);

  const upcomingEvents = useMemo(
    () => listSheetEvents(findUpcomingEventsForWatchSpot(pin, events)),
    [pin, events],
  );
  const eventIdList = upcomingEvents.map(({ id }) => id).join(',');
  const readSocial = useCallback(
    (id: string) =>
      fetchPlaceSocialSummary({
        placeId: id,
        eventIds: eventIdList.split(','),
        followedUsers: follows
          .filter(({ subjectType }) => subjectType === 'user')
          .map(({ subjectKey, displayName }) => ({
            userId: subjectKey,
            displayName: displayName || t('map.place.friend'),
          })),
        pinGoingCount: goingCount,
      }),
    [eventIdList, follows, goingCount, t],
  );

  const place = usePlaceRead(placeId, fetchWatchPlaceById);
  const social = usePlaceRead(placeId, readSocial);
  const activity = usePlaceRead(placeId, fetchPlacePulseActivity) ?? [];
  const live = useHasActiveLiveSession({ placeId, cityKey, enabled: isUuid(placeId) });
  const interests = resolveFanPassportInterestProfile({
    profile,
    onboarding,
    cityName,
    backendCityKey: cityKey,
  });

  return {
    cityKey,
    upcomingEvents,
    place,
    social,
    live,
    activityLines: buildPlacePulseLines(activity),
    fanPassportLines: resolveMapPlaceFanPassportLines(pin, interests),
    sourceLabel: formatMapPlaceSourceLabel(
      resolveMapPlaceSourceKind({
        verificationLevel: place?.verificationLevel ?? pin.verificationLevel,
        verification: place?.verification ?? pin.verification,
        submissionStatus: place?.submissionStatus,
        sourceName: place?.sourceName,
      }),
    ),
  };
}
