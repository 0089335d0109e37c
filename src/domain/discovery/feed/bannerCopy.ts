/*
 * Chooses the one banner line above the events feed, or null for no banner. The checks run from
 * the most specific to the most general: metro area, travel mode, World Cup content, then what the
 * fallback feed shows or why it is empty. The first that gives a text wins, so their order is part
 * of the behavior.
 */
import { EVENTS_DISCOVERY_FALLBACK as copy, formatOfficialFanZonesNearCity } from '@i18n/copy/discovery';
import { t } from '@i18n/i18n';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { firstNameSegment } from '@/domain/geography/cityKeyText';
import { resolveMetroFallbackBannerCopy } from '@/domain/geography/markets/metroFallbackCopy';

import type { DiscoveryFallbackReason } from './fallbackReason';
import {
  countRenderedEventContent,
  countWorldCupDiscoveryContent,
  hasWorldCupDiscoveryContent,
  type WorldCupDiscoveryCounts,
} from './renderedContent';

type BannerInput = {
  worldCupMode: boolean;
  fallbackReason: DiscoveryFallbackReason | null;
  fallbackActive: boolean;
  renderedEvents: readonly DiscoveryEvent[];
  activeCityLabel?: string | null;
  activeCityKey?: string | null;
  strictFilterActive: boolean;
  searchActive: boolean;
  travelModeDiscoveryActive?: boolean;
};

export function getEventsDiscoveryFallbackBannerCopy(
  reason: DiscoveryFallbackReason,
  cityName: string,
): string {
  // Keeps the full name if the first segment is empty, so that the sentence never loses its city.
  const city = firstNameSegment(cityName) || cityName;
  if (reason === 'backend_query_failed') return copy.backendQueryFailed;
  if (reason === 'network_failed') return copy.networkFailed;
  if (reason === 'outside_city_fallback') return copy.outsideCity(city);
  if (reason === 'travel_mode_empty') return copy.travelCityEmpty(city);
  // Reasons without a text of their own, such as "date_filter_empty", end here.
  return copy.exactCityEmpty;
}

export function resolveWorldCupDiscoveryBannerCopy(feed: {
  worldCupMode: boolean;
  counts: WorldCupDiscoveryCounts;
  hasExactLocalWorldCupContent: boolean;
}): string | null {
  // The mode alone isn't enough: without World Cup content the result is null, and the caller goes
  // on to the general texts.
  if (!feed.worldCupMode || !hasWorldCupDiscoveryContent(feed.counts)) return null;
  return feed.hasExactLocalWorldCupContent ? copy.worldCupModeOn : copy.worldCupLiveFallback;
}

function describeFallbackContent(feed: BannerInput, city: string): string | null {
  const { fallbackReason: reason, renderedEvents } = feed;
  const counts = countRenderedEventContent(renderedEvents);
  // Here the first nonzero count wins, so one official city event outranks many featured ones.
  // World Cup mode skips these texts.
  if (!feed.worldCupMode) {
    if (counts.officialCityEventCount > 0) return copy.officialCityEvents(city);
    if (counts.officialFanZoneCount > 0) return formatOfficialFanZonesNearCity(city);
    if (counts.featuredCount > 0) return copy.featuredScenes(city);
  }
  // With counted content on screen, a text about an empty or failed feed would contradict it.
  if (!reason || Object.values(counts).some((count) => count > 0)) return null;

  const isPlainlyEmpty =
    renderedEvents.length === 0 && (reason === 'exact_city_empty' || reason === 'date_filter_empty');
  // An empty city or date gets no banner by itself. With a strict filter or a search active, the
  // reason is still explained.
  if (isPlainlyEmpty && !feed.strictFilterActive && !feed.searchActive) return null;
  return getEventsDiscoveryFallbackBannerCopy(reason, city);
}

export function resolveEventsBannerCopy(feed: BannerInput): string | null {
  const { fallbackReason: reason, fallbackActive, renderedEvents, worldCupMode } = feed;
  // A blank label also becomes the general "your area" wording.
  const city = feed.activeCityLabel?.trim() || t('discovery.yourArea');
  // A reason counts as a fallback even if the flag is off.
  const isFallback = fallbackActive || reason !== null;

  // Metro wording needs events on screen, and it comes before travel mode, so it wins when both
  // apply.
  if (fallbackActive && renderedEvents.length > 0) {
    const metroCopy = resolveMetroFallbackBannerCopy({ cityKey: feed.activeCityKey, cityName: city });
    if (metroCopy) return metroCopy;
  }
  if (feed.travelModeDiscoveryActive && isFallback) {
    return reason === 'travel_mode_empty'
      ? getEventsDiscoveryFallbackBannerCopy(reason, city)
      : copy.travelBanner(city);
  }

  // Outside World Cup mode it counts an empty list, so ordinary events can't produce this text.
  const worldCupCopy = resolveWorldCupDiscoveryBannerCopy({
    worldCupMode,
    counts: countWorldCupDiscoveryContent(worldCupMode ? renderedEvents : []),
    hasExactLocalWorldCupContent: !isFallback,
  });
  return worldCupCopy ?? (isFallback ? describeFallbackContent(feed, city) : null);
}
