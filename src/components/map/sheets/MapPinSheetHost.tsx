import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { MapPinSheet } from '@/domain/map/sheets/pinSheet';
import type { MapDirectionsTarget } from '@/domain/map/walkingRoute';

import { MapEventPinDetailSheet } from './MapEventPinDetailSheet';
import { MapPlaceSheet } from './MapPlaceSheet';

type MapPinSheetHostProps = {
  sheet: MapPinSheet | null;
  events: readonly DiscoveryEvent[];
  onClose: () => void;
  onViewEvent: (event: DiscoveryEvent) => void;
  onDirections: (target: MapDirectionsTarget) => void;
  onViewPlace: (placeId: string) => void;
  onShowVenue: () => void;
};

export function MapPinSheetHost({
  sheet,
  events,
  onClose,
  onViewPlace,
  onShowVenue,
  ...actions
}: MapPinSheetHostProps) {
  if (!sheet) return null;
  // The `key` gives each pin a new sheet, even if the previous sheet is still closing.
  return sheet.type === 'event' ? (
    <MapEventPinDetailSheet
      key={sheet.id}
      pin={sheet.pin}
      event={sheet.event}
      onDismiss={onClose}
      onShowVenue={onShowVenue}
      {...actions}
    />
  ) : (
    <MapPlaceSheet
      key={sheet.id}
      pin={sheet.pin}
      events={events}
      onDismiss={onClose}
      onViewPlace={onViewPlace}
      {...actions}
    />
  );
}
