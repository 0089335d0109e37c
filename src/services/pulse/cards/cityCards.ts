import { isDevBuild } from '@config/settings';

import { raceTimeout } from '@/core/async/timeout';
import { connectivityMessageFromUnknown } from '@/core/backend/connectivity';
import { readEventsFeedCache } from '@/core/cache/eventsFeedCache';
import { resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { trimToNull } from '@/core/text/trim';
import { SECOND_MS } from '@/core/time/durations';
import { isDiscoveryFetchError } from '@/domain/discovery/fetchResult';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { filterMainFeedEvents } from '@/domain/events/time/eventTimeStatus';
import { mapDiscoveryEventsToPulseCards } from '@/domain/pulse/cards/discoveryCard';
import type { PulseCard } from '@/domain/pulse/cards/pulseCard';
import { CITY_CARDS_REASON, failedRead, type PulseReadResult } from '@/domain/pulse/readResult';
import {
  type DiscoveryFoundationRequest,
  type DiscoveryFoundationResult,
  getDiscoveryFoundation,
  peekDiscoveryFoundation,
} from '@/services/discovery/discoveryFoundation';

// Loads a city's cards through the same cache as the home feed.

type Cards = PulseReadResult<PulseCard>;

export type CityCardsOptions = Partial<
  Pick<
    DiscoveryFoundationRequest,
    'location' | 'userId' | 'forceRefresh' | 'queryMode' | 'lat' | 'lng' | 'bbox'
  >
> & {
  city?: string | null;
  travelDateWindow?: { startDate: string; endDate: string } | null;
  suppressWorldwideFallback?: boolean;
  /**
   * This callback and `onFreshAfterStaleFallback` may run after the read has finished. By then, the caller may show
   * another city.
   */
  onBackgroundRefresh?: (cards: Cards) => void;
  onFreshAfterStaleFallback?: (cards: Cards) => void;
};

/** How long to wait for the network before showing what the device has stored. */
const CITY_TIME_BUDGET_MS = 2.5 * SECOND_MS;

const isGood = (answer: DiscoveryFoundationResult) => !answer.loadError && answer.events.length > 0;
const describeAge = ({ stale }: DiscoveryFoundationResult) => CITY_CARDS_REASON[stale ? 'stale' : 'fresh'];

function toCards(events: DiscoveryEvent[], cityKey: string, debugReason: string): Cards {
  const items = mapDiscoveryEventsToPulseCards(events, { cityKey });
  return { items, sourceStatus: 'backend', backendTable: 'watch_events', debugReason };
}

export function buildPulseFoundationInput(
  options: CityCardsOptions,
  cityKey: string,
): DiscoveryFoundationRequest {
  const { location, city, forceRefresh, queryMode, lat, lng, bbox } = options;
  return {
    ...options.travelDateWindow,
    consumer: 'pulse',
    location: location ?? { cityKey, displayName: trimToNull(city) ?? cityKey, timezone: 'UTC', revision: 0 },
    backendCityKey: cityKey,
    cityName: location ? undefined : city,
    userId: options.userId ?? resolveAuthSessionUserIdFromStore(),
    forceRefresh,
    queryMode,
    lat,
    lng,
    bbox,
  };
}

export async function readPersistedCityPulseCards(cityKey: string): Promise<Cards | null> {
  const stored = await readEventsFeedCache<DiscoveryEvent>(cityKey).catch(() => null);
  const events = filterMainFeedEvents(stored ?? []);
  return events.length > 0 ? toCards(events, cityKey, CITY_CARDS_REASON.persisted) : null;
}

function logOutcome(event: string, data: Record<string, unknown>): void {
  if (isDevBuild) logFeatureEvent({ feature: 'pulse', event, data });
}

async function recover(failure: string, lastGood: DiscoveryEvent[], cityKey: string): Promise<Cards> {
  const data = { cityKey, failure, isTimeout: /timeout/i.test(failure) };
  if (lastGood.length > 0) {
    logOutcome('city discovery failed; showing last good city feed', { ...data, count: lastGood.length });
    return toCards(lastGood, cityKey, CITY_CARDS_REASON.lastGood);
  }
  const persisted = await readPersistedCityPulseCards(cityKey);
  if (persisted) {
    logOutcome('city discovery failed; showing persisted city feed', {
      ...data,
      count: persisted.items.length,
    });
    return persisted;
  }
  logOutcome('city discovery failed; not treating as empty city', data);
  return failedRead(failure);
}

async function settle(
  answer: DiscoveryFoundationResult,
  options: CityCardsOptions,
  cityKey: string,
): Promise<Cards> {
  const { forceRefresh, suppressWorldwideFallback } = options;
  if (isGood(answer)) {
    const reason = forceRefresh && answer.cacheHit ? CITY_CARDS_REASON.lastGood : describeAge(answer);
    return toCards(answer.events, cityKey, reason);
  }
  if (!answer.loadError && !isDiscoveryFetchError(answer.sourceStatus, answer.debugReason)) {
    const debugReason = suppressWorldwideFallback
      ? 'city_empty_travel_mode_no_fallback'
      : 'city_empty_no_geographic_fallback';
    logOutcome('city discovery empty; geographic fallback suppressed for city scope', { cityKey });
    return { items: [], sourceStatus: 'empty', debugReason };
  }

  const remembered = forceRefresh
    ? peekDiscoveryFoundation(buildPulseFoundationInput(options, cityKey))
    : null;
  const failure = answer.loadError ?? answer.debugReason ?? 'city_discovery_failed';
  return recover(failure, remembered?.events.length ? remembered.events : answer.events, cityKey);
}

export async function fetchCityPulseEventCardsFromFoundation(
  options: CityCardsOptions,
  cityKey: string,
): Promise<Cards> {
  const passOn = (listener?: (cards: Cards) => void) => (answer: DiscoveryFoundationResult) => {
    if (isGood(answer)) listener?.(toCards(answer.events, cityKey, describeAge(answer)));
  };
  const read = getDiscoveryFoundation({
    ...buildPulseFoundationInput(options, cityKey),
    onBackgroundRefresh: passOn(options.onBackgroundRefresh),
  });

  try {
    const stored = raceTimeout(read, CITY_TIME_BUDGET_MS, () => null).then((inTime) =>
      inTime ? null : readPersistedCityPulseCards(cityKey),
    );
    // If the response arrives while the device's copy is being read, use the response. Otherwise, the older copy would
    // replace it on screen.
    const persisted = await Promise.race([read.then(() => null), stored]);
    if (!persisted) return await settle(await read, options, cityKey);

    read.then(passOn(options.onFreshAfterStaleFallback), () => undefined);
    return persisted;
  } catch (error) {
    return recover(connectivityMessageFromUnknown(error) || 'city_discovery_failed', [], cityKey);
  }
}
