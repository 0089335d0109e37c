import { OvActionButton } from '@design/buttons/OvActionButton';
import { Notice } from '@design/states/Notice';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { getTravelCityLabel } from '@/domain/travel/travelLabels';
import type { TravelModeState } from '@/domain/travel/travelModeState';

import { TravelModeFrame } from './TravelModeFrame';
import { TripHero } from './TripHero';

interface TravelTripViewProps {
  trip: TravelModeState;
  isSaving: boolean;
  saveError: string | null;
  onEdit: () => void;
  onExtend: () => void;
  onExplore: () => void;
  onTurnOff: () => void;
  onBack: () => void;
}

export function TravelTripView({
  trip,
  isSaving,
  saveError,
  onEdit,
  onExtend,
  onExplore,
  onTurnOff,
  onBack,
}: TravelTripViewProps) {
  const { t } = useAppTranslation();

  return (
    <TravelModeFrame
      onBack={onBack}
      saveError={saveError}
      action={
        <OvActionButton
          label={t('travelMode.trip.turnOff')}
          tone="danger"
          busy={isSaving}
          onPress={onTurnOff}
          testID="travel-turn-off"
        />
      }
    >
      <TripHero showsDestination trip={trip} eyebrow={t('travelMode.trip.on')} />
      {trip.syncStatus === 'failed' && <Notice tone="warning" message={t('travelMode.save.successLocal')} />}
      <ListGroup footnote={t('travelMode.trip.footnote')}>
        <ListRow
          title={t('travelMode.trip.explore', { city: getTravelCityLabel(trip) })}
          subtitle={t('travelMode.trip.exploreHint')}
          icon="compass-outline"
          onPress={onExplore}
        />
        <ListRow title={t('travelMode.trip.edit')} icon="create-outline" onPress={onEdit} />
        <ListRow
          title={t('travelMode.extensionReminder.extend')}
          icon="calendar-outline"
          onPress={onExtend}
        />
      </ListGroup>
    </TravelModeFrame>
  );
}
