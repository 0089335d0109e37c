import { useCallback } from 'react';

import { MapCityPulseSheet } from '@/components/globe/sheets/MapCityPulseSheet';
import { MapCountryPulseSheet } from '@/components/globe/sheets/MapCountryPulseSheet';
import { NOTHING_OPEN } from '@/domain/map/view/mapViewState';
import { drillIntoCountry } from '@/domain/map/view/worldSteps';
import { resolveSearchedPlaceCity } from '@/domain/places/requests/searchedPlaceCity';
import type { MapState } from '@/hooks/map/useMapState';
import type { GlobeClusters } from '@/hooks/map/view/useGlobeClusters';
import type { MapLocation } from '@/hooks/map/view/useMapLocation';
import type { MapSelection } from '@/hooks/map/view/useMapSelection';
import type { MapSlider } from '@/hooks/map/view/useMapSlider';

import { MapBottomSlider } from '../controls/MapBottomSlider';
import { MapDirectionsBar } from '../controls/MapDirectionsBar';
import { MapSearchPlacePreview } from '../search/MapSearchPlacePreview';
import { MapPinSheetHost } from '../sheets/MapPinSheetHost';

type MapSheetsProps = {
  map: MapState;
  globe: GlobeClusters;
  selection: MapSelection;
  location: MapLocation;
  slider: MapSlider;
};

export function MapSheets({
  map: { view, step, events, world },
  globe,
  selection,
  location,
  slider,
}: MapSheetsProps) {
  const { pinSheet, selectedCity, previewedCountry, externalPlace, directions } = view;
  const close = useCallback(() => step(NOTHING_OPEN), [step]);

  if (pinSheet) {
    const { id, coordinate, pin } = pinSheet;
    return (
      <MapPinSheetHost
        sheet={pinSheet}
        events={events}
        onClose={close}
        onViewEvent={selection.viewEvent}
        onDirections={location.startDirections}
        onViewPlace={selection.viewPlace}
        onShowVenue={() => step({ pinSheet: { id, coordinate, pin, type: 'watch_spot' } })}
      />
    );
  }
  if (selectedCity) {
    return (
      <MapCityPulseSheet
        key={selectedCity.id}
        cluster={selectedCity}
        cityClusters={world.cityClusters}
        cityActivity={globe.layer.cityActivity}
        onExplore={(region) => selection.exploreCity(selectedCity, region)}
        onDismiss={close}
      />
    );
  }
  if (previewedCountry) {
    return (
      <MapCountryPulseSheet
        key={previewedCountry.id}
        cluster={previewedCountry}
        cityClusters={world.cityClusters}
        discoveryCities={world.discoveryCities}
        networkRollups={world.networkRollups}
        effectiveRollups={world.effectiveRollups}
        activity={globe.layer}
        onExplore={() => step(drillIntoCountry(view, previewedCountry, globe.countryCities))}
        onSelectCity={selection.onSelectCluster}
        onDismiss={close}
      />
    );
  }
  if (externalPlace) {
    return (
      <MapSearchPlacePreview
        key={externalPlace.id}
        target={externalPlace}
        {...resolveSearchedPlaceCity(externalPlace)}
        onDismiss={close}
      />
    );
  }
  if (directions) {
    return (
      <MapDirectionsBar
        {...directions}
        onDone={close}
        onOpenExternal={() => void location.openExternalDirections(directions.target)}
      />
    );
  }
  return (
    slider.event && (
      <MapBottomSlider
        event={slider.event}
        index={slider.index}
        total={slider.total}
        onSelectIndex={slider.selectEventByIndex}
        onEventPress={selection.viewEvent}
        onDismiss={close}
      />
    )
  );
}
