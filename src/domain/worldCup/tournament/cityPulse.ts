/*
 * Sums up how lively a city is: its events, places and matches, with a pulse label that leads to a
 * translated headline. buildCityPulseSummary normalises the key once and collects the city's
 * events once, so the event count and the label rest on the same list. The find functions also
 * work alone and accept keys in any letter case. One instant is passed through all steps that
 * depend on time.
 */
import { t } from '@i18n/i18n';

import { trimToLowerCase } from '@/core/text/trim';
import { currentDate } from '@/core/time/clock';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { filterMainFeedEvents } from '@/domain/events/time/eventTimeStatus';
import { filterWorldCupWatchPlaces } from '@/domain/places/placeRelevance';
import type { WatchPlace } from '@/domain/places/watchPlace';
import { type PulseLabel, pulseScoreToLabel, readEventPulseValue } from '@/domain/pulse/pulseLabels';

import { worldCupHostCities2026 } from './hostCities';
import { getMatchdayMatches, type WorldCupMatch } from './matches';
import { isValidWorldCupFeedEvent } from './relevance';

/** These cities host no match, but have their own tournament pages. */
const FAN_CITY_KEYS = ['san-diego'];
/**
 * Folds five pulse labels into three headlines. The values are the last part of a translation key:
 * "hot" leads to "pulse.cityHeadline.high".
 */
const HEADLINES = {
  popping: 'high',
  hot: 'high',
  busy: 'building',
  warming: 'building',
  quiet: 'quiet',
} as const;

export type CityPulseSummary = {
  cityKey: string;
  displayName: string;
  eventCount: number;
  placeCount: number;
  pulseLabel: PulseLabel;
  /**
   * The number of matches in the city on the current or next matchday. Matches whose teams aren't decided yet don't
   * count.
   */
  matchdayCount: number;
};

/**
 * Knows the host cities only: " Dallas " gives "Dallas", but "san-diego" gives null.
 */
export function resolveWorldCupCityDisplayName(key: string | null | undefined): string | null {
  return worldCupHostCities2026.find(({ cityKey }) => cityKey === trimToLowerCase(key))?.displayName ?? null;
}

export function isValidWorldCupCityKey(key: string | null | undefined): boolean {
  // Fan cities need their own test, since they have no display name in the host list.
  return resolveWorldCupCityDisplayName(key) !== null || FAN_CITY_KEYS.includes(trimToLowerCase(key));
}

const isInCity = (item: { cityKey?: string | null }, key: string) =>
  trimToLowerCase(item.cityKey) === trimToLowerCase(key);

export function findEventsForCityPulse(
  key: string,
  events: readonly DiscoveryEvent[],
  now = currentDate(),
): DiscoveryEvent[] {
  return filterMainFeedEvents(events, now).filter(
    (event) => isInCity(event, key) && isValidWorldCupFeedEvent(event, now),
  );
}

export function findPlacesForCityPulse(
  key: string,
  places: readonly WatchPlace[],
  events: readonly DiscoveryEvent[],
): WatchPlace[] {
  // Places are judged against all the events passed in, not just the city's own, and are narrowed
  // to the city afterwards.
  return filterWorldCupWatchPlaces(places, events).filter((place) => isInCity(place, key));
}

export function getCityPulseLabel(events: readonly DiscoveryEvent[]): PulseLabel {
  // The strongest event sets the label, not the sum: values of 20 and 70 give 70. The leading 0
  // covers an empty list, for which Math.max would return -Infinity.
  return pulseScoreToLabel(Math.max(0, ...events.map((event) => readEventPulseValue(event))));
}

export function buildCityPulseSummary(
  key: string,
  events: readonly DiscoveryEvent[],
  places: readonly WatchPlace[],
  now = currentDate(),
  matches?: readonly WorldCupMatch[],
): CityPulseSummary | null {
  // An unknown city gives null and not an empty summary, so callers can tell it from a quiet city.
  if (!isValidWorldCupCityKey(key)) return null;
  // The comparison with hostCityKey below is exact, so it needs the normalised key.
  const cityKey = trimToLowerCase(key);
  const cityEvents = findEventsForCityPulse(cityKey, events, now);
  return {
    cityKey,
    displayName: resolveWorldCupCityDisplayName(cityKey) ?? cityKey,
    eventCount: cityEvents.length,
    placeCount: findPlacesForCityPulse(cityKey, places, events).length,
    pulseLabel: getCityPulseLabel(cityEvents),
    matchdayCount: getMatchdayMatches(now, matches).filter(({ hostCityKey }) => hostCityKey === cityKey)
      .length,
  };
}

export function formatCityPulseHeadline({ pulseLabel, displayName }: CityPulseSummary): string {
  return t(`pulse.cityHeadline.${HEADLINES[pulseLabel]}`, { city: displayName });
}
