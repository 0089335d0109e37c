/*
 * Chooses the text and buttons shown when a travel feed has no events. A result appears only once
 * travel is active and the query has settled. With a date range it offers the whole city first and
 * keeps the search as a second action. Without one, or when the full city is already being
 * browsed, only the search remains.
 */
import { t } from '@i18n/i18n';

import { trimToEmpty } from '@/core/text/trim';
import { firstNameSegment } from '@/domain/geography/cityKeyText';

export interface TravelEventsEmptyState {
  kind: 'trip_window' | 'destination_inventory';
  title: string;
  body: string;
  primaryAction: 'see_all_city' | 'search_city';
  primaryActionLabel: string;
  secondaryAction?: 'search_city';
  secondaryActionLabel?: string;
}

export function resolveTravelEventsEmptyState(trip: {
  travelActive: boolean;
  querySettled: boolean;
  cityName?: string | null;
  dateRangeLabel?: string | null;
  browsingFullCity: boolean;
}): TravelEventsEmptyState | null {
  // Null means that there is nothing to show yet, so an unsettled query never flashes an empty
  // state.
  if (!trip.travelActive || !trip.querySettled) return null;

  const city = firstNameSegment(trip.cityName);
  const range = trimToEmpty(trip.dateRangeLabel);
  const searchLabel = t('travelMode.home.searchCityCta');

  // Once the full city is open, offering it again would lead nowhere, so this case is skipped.
  if (range && !trip.browsingFullCity) {
    return {
      kind: 'trip_window',
      title: t(
        city ? 'travelMode.home.emptyTripWindowTitle' : 'travelMode.home.emptyTripWindowTitleGeneric',
        { city },
      ),
      body: t('travelMode.home.emptyTripWindowBody', { range }),
      primaryAction: 'see_all_city',
      primaryActionLabel: city ? t('travelMode.home.seeAllCityCta', { city }) : searchLabel,
      secondaryAction: 'search_city',
      secondaryActionLabel: searchLabel,
    };
  }
  return {
    kind: 'destination_inventory',
    title: t(city ? 'travelMode.home.emptyInventoryTitle' : 'travelMode.home.emptyInventoryTitleGeneric', {
      city,
    }),
    body: t(city ? 'travelMode.home.emptyInventoryBody' : 'travelMode.home.emptyInventoryBodyGeneric', {
      city,
    }),
    primaryAction: 'search_city',
    primaryActionLabel: searchLabel,
  };
}
