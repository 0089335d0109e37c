import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { useStore } from 'zustand';

import { resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { useAuthSessionStore } from '@/core/session/sessionStore';
import { trimToNull } from '@/core/text/trim';
import { buildPulseFeedRequestScope } from '@/domain/pulse/feed/requestScope';
import { buildPulseFollowingSubjects } from '@/domain/pulse/selection/followingRules';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { usePersonalizedDiscoveryWeights } from '@/hooks/ranking/usePersonalizedDiscoveryWeights';
import { useRetryWhileFailed } from '@/hooks/reads/useRetryWhileFailed';
import { useUserFollows } from '@/hooks/social/useUserFollows';
import { startPulseFeedVisits, subscribeToPulseFeedUpdates } from '@/services/pulse/feedUpdates';
import {
  createPulseFeedLoader,
  EMPTY_PULSE_FEED,
  type PulseFeedRequest,
} from '@/stores/pulse/pulseFeedLoader';
import { useFollowingSceneFeedStore } from '@/stores/pulse/useFollowingSceneFeedStore';

type Anchor = ReturnType<typeof useDiscoveryCityAnchor>;

function describePlace(
  anchor: Anchor,
  userId: string | null,
): Omit<PulseFeedRequest, 'followedUserIds' | 'weights'> {
  const {
    cityName,
    location,
    lat,
    lng,
    bbox,
    discoveryQueryMode: queryMode,
    travelModeDiscoveryActive: travelActive,
  } = anchor;
  const cityKey = trimToNull(anchor.backendCityKey) ?? anchor.cityKey;
  const trip = travelActive ? anchor.dateWindow : null;
  const area = { location, travelDateWindow: trip, queryMode, lat, lng, bbox };
  return {
    cityKey,
    cityName,
    userId,
    area,
    liveCityKey: travelActive ? trimToNull(anchor.physicalBackendCityKey) : cityKey,
    audience: JSON.stringify([cityKey, cityName, userId]),
    scope: buildPulseFeedRequestScope({
      ...area,
      cityKey,
      cityName,
      userId,
      travelActive,
      travelStartDate: trip?.startDate,
      travelEndDate: trip?.endDate,
      locationRevision: anchor.discoveryVersion,
    }),
  };
}

export function usePulseFeedData() {
  const anchor = useDiscoveryCityAnchor();
  const userId = useAuthSessionStore(resolveAuthSessionUserIdFromStore);
  const weights = usePersonalizedDiscoveryWeights(anchor);
  const { follows, hydrated: hasFollows, ensureHydrated } = useUserFollows();
  const publishCount = useFollowingSceneFeedStore((state) => state.refreshToken);
  const [loader] = useState(createPulseFeedLoader);

  const subjects = useMemo(() => buildPulseFollowingSubjects(follows), [follows]);
  const request = useMemo(
    () => ({ ...describePlace(anchor, userId), followedUserIds: [...subjects.userIds].sort(), weights }),
    [anchor, subjects, userId, weights],
  );

  useEffect(() => {
    if (userId) void ensureHydrated();
  }, [ensureHydrated, userId]);

  const { cityKey } = request;
  const isInView = useIsFocused();
  const [visits] = useState(startPulseFeedVisits);
  // Subscribe before the first read, so that no change in between is missed.
  useEffect(
    () => (isInView ? subscribeToPulseFeedUpdates(cityKey, loader.update, visits) : undefined),
    [isInView, cityKey, loader, visits],
  );

  // `request` also changes when the same follows arrive again, and when the member's interests change. Neither should
  // reload the feed, so compare only these values.
  const wanted = JSON.stringify([request.scope, request.liveCityKey, request.followedUserIds]);
  const isKnown = anchor.hydrated && (hasFollows || !userId);
  const load = useEffectEvent(() => void loader.load(request));
  useEffect(() => {
    if (isKnown) load();
    return loader.cancel;
  }, [isKnown, loader, publishCount, wanted]);

  const held = useStore(loader.store);
  const data = held.audience === request.audience ? held : EMPTY_PULSE_FEED;
  const hasFailed = data.error !== null || Object.values(data.sectionErrors).some(Boolean);
  useRetryWhileFailed(hasFailed, loader.update);
  return { data, anchor, userId, weights, subjects, refresh: loader.refresh };
}
