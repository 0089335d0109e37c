import { router } from 'expo-router';
import { useEffect, useState } from 'react';

import { Screen } from '@design/layout/Screen';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { getRegistryTravelDestination } from '@/domain/travel/travelDestinations';
import { buildFormForDestination, buildFormForTrip } from '@/domain/travel/travelForm';
import { isTravelModeConfigured, resolveTravelExtensionReminder } from '@/domain/travel/travelLifecycle';
import type { TravelModeState } from '@/domain/travel/travelModeState';
import { useInSight } from '@/hooks/shell/useInSight';
import { usePersistTravelMode } from '@/hooks/travel/usePersistTravelMode';
import { useTravelMode } from '@/hooks/travel/useTravelMode';
import { goBackOrHome, goHome } from '@/services/shell/navigation/leaveScreen';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import { TravelFormView } from './TravelFormView';
import { TravelTripView } from './TravelTripView';

interface TravelModeScreenProps {
  /** A supported city to suggest as the destination. Ignored if the member already has a trip. */
  destinationCityKey?: string;
  /** If this is the key of the current reminder to extend the trip, the form opens with the picker for the end date. */
  extendTripKey?: string;
  opensForm?: boolean;
}

type Task = 'edit' | 'extend';

const leave = () => goBackOrHome(router);

export function TravelModeScreen(props: TravelModeScreenProps) {
  const { t } = useAppTranslation();
  const { travelMode } = useTravelMode();
  const isLoading = useProfileStore((state) => state.isLoading);
  const loadProfile = useProfileStore((state) => state.loadProfile);

  useEffect(() => {
    void loadProfile();
  }, [loadProfile]);

  if (travelMode) return <TripOrForm {...props} trip={travelMode} />;
  return (
    <Screen title={t('travelMode.screen.title')} onBack={leave}>
      {isLoading ? (
        <LoadingState variant="spinner" />
      ) : (
        <InlineError message={t('travelMode.screen.loadFailed')} onRetry={() => void loadProfile()} />
      )}
    </Screen>
  );
}

function exploreDestination(): void {
  useHomeNavigationStore.getState().requestHomeView('events');
  goHome(router);
}

function TripOrForm({
  trip: storedTrip,
  destinationCityKey,
  extendTripKey,
  opensForm,
}: TravelModeScreenProps & { trip: TravelModeState }) {
  const { onSaveTravelMode, onTurnOffTravelMode, runningAction, saveError } = usePersistTravelMode();
  const isInSight = useInSight();
  const [task, setTask] = useState<Task | null>(null);
  // The store changes before the response arrives. Keep the old trip until then, so that the view doesn't switch early.
  const [heldTrip, setHeldTrip] = useState<TravelModeState | null>(null);
  const trip = heldTrip ?? storedTrip;

  async function runAndLeave(change: () => Promise<boolean>) {
    setHeldTrip(trip);
    if ((await change()) && isInSight()) return leave();
    setHeldTrip(null);
  }

  const hasTrip = isTravelModeConfigured(trip);
  const isReminded =
    extendTripKey !== undefined && extendTripKey === resolveTravelExtensionReminder(trip)?.key;
  const shared = { trip, saveError, isSaving: runningAction !== null };

  if (hasTrip && !isReminded && !opensForm && !task) {
    return (
      <TravelTripView
        {...shared}
        onEdit={() => setTask('edit')}
        onExtend={() => setTask('extend')}
        onExplore={exploreDestination}
        onTurnOff={() => void runAndLeave(onTurnOffTravelMode)}
        onBack={leave}
      />
    );
  }

  const proposed = hasTrip ? null : getRegistryTravelDestination(destinationCityKey);
  return (
    <TravelFormView
      {...shared}
      initialForm={proposed ? buildFormForDestination(proposed) : buildFormForTrip(trip)}
      opensOnEndDate={isReminded || task === 'extend'}
      onSave={(form) => void runAndLeave(() => onSaveTravelMode(form, trip))}
      onBack={task ? () => setTask(null) : leave}
    />
  );
}
