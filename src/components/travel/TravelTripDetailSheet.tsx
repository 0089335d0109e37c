import { router } from 'expo-router';
import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { InlineError } from '@design/states/InlineError';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { getTravelCityLabel } from '@/domain/travel/travelLabels';
import type { TravelModeState } from '@/domain/travel/travelModeState';
import { usePersistTravelMode } from '@/hooks/travel/usePersistTravelMode';
import { useTravelMode } from '@/hooks/travel/useTravelMode';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import { TripHero } from './TripHero';

export function TravelTripDetailSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { t } = useAppTranslation();
  const { travelMode: storedTrip } = useTravelMode();
  const { onTurnOffTravelMode, runningAction, saveError } = usePersistTravelMode();
  // The store ends the trip before the response arrives. Keep showing the trip until the sheet has closed.
  const [heldTrip, setHeldTrip] = useState<TravelModeState>();
  const trip = heldTrip ?? storedTrip;

  function showOnHome(view: 'events' | 'map') {
    useHomeNavigationStore.getState().requestHomeView(view);
    onClose();
  }

  function edit() {
    onClose();
    router.push({ pathname: PROFILE_ROUTES.travelMode, params: { edit: 'true' } });
  }

  async function turnOffAndClose() {
    setHeldTrip(trip);
    if (await onTurnOffTravelMode()) onClose();
    else setHeldTrip(undefined);
  }

  return (
    <BottomSheet
      visible={visible}
      title={t('travelMode.screen.title')}
      onClose={onClose}
      onClosed={() => setHeldTrip(undefined)}
      testID="travel-trip-sheet"
    >
      <InlineError message={saveError} />
      {trip?.isActive ? (
        <>
          <TripHero trip={trip} eyebrow={t('travelMode.trip.on')} />
          <ListGroup title={t('travelMode.trip.plansTitle')} footnote={t('travelMode.trip.footnote')}>
            <ListRow title={t('travelMode.trip.map')} icon="map-outline" onPress={() => showOnHome('map')} />
            <ListRow title={t('travelMode.trip.edit')} icon="create-outline" onPress={edit} />
          </ListGroup>
          <OvActionButton
            label={t('travelMode.trip.explore', { city: getTravelCityLabel(trip) })}
            onPress={() => showOnHome('events')}
          />
          <OvActionButton
            label={t('travelMode.trip.turnOff')}
            tone="danger"
            busy={runningAction !== null}
            onPress={() => void turnOffAndClose()}
          />
        </>
      ) : null}
    </BottomSheet>
  );
}
