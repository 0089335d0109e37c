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
  /** Shows all that is on where the event is. */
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
  // Keyed, so that a pin tapped while the last sheet is closing gets a sheet of its own.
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
