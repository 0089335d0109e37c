import { OvActionButton } from '@design/buttons/OvActionButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { buildTripFromForm, getTravelFormErrors, type TravelForm } from '@/domain/travel/travelForm';
import type { TravelModeState } from '@/domain/travel/travelModeState';
import { useEdits } from '@/hooks/forms/useEdits';

import { TravelDateFields } from './TravelDateFields';
import { TravelDestinationFields } from './TravelDestinationFields';
import { TravelModeFrame } from './TravelModeFrame';
import { TripHero } from './TripHero';

interface TravelFormViewProps {
  trip: TravelModeState;
  initialForm: TravelForm;
  opensOnEndDate: boolean;
  isSaving: boolean;
  saveError: string | null;
  onBack: () => void;
  onSave: (form: TravelForm) => void;
}

export function TravelFormView({
  trip,
  initialForm,
  opensOnEndDate,
  isSaving,
  saveError,
  onBack,
  onSave,
}: TravelFormViewProps) {
  const { t } = useAppTranslation();
  const { form, hasChanges, change } = useEdits(initialForm);

  const errors = getTravelFormErrors(form, trip);
  const dateErrors = {
    startDate: errors.startDate,
    endDate: errors.endDate ?? (errors.endsInPast ? t('travelMode.screen.endInPast') : undefined),
  };
  const hasDateError = Boolean(dateErrors.startDate ?? dateErrors.endDate);

  return (
    <TravelModeFrame
      onBack={onBack}
      saveError={saveError}
      isSaving={isSaving}
      action={
        <OvActionButton
          label={t(trip.isActive ? 'travelMode.screen.saveChanges' : 'travelMode.screen.save')}
          disabled={Boolean(errors.city) || hasDateError}
          busy={isSaving}
          onPress={() => onSave(form)}
          testID="travel-save"
        />
      }
    >
      <TravelDestinationFields form={form} error={hasChanges ? errors.city : undefined} onChange={change} />
      <TravelDateFields
        form={form}
        trip={trip}
        errors={dateErrors}
        opensOnEndDate={opensOnEndDate}
        onChange={change}
      />
      {form.selectedDestination && !hasDateError ? (
        <TripHero
          showsDestination
          trip={buildTripFromForm(form, trip)}
          eyebrow={t('travelMode.screen.previewHint')}
        />
      ) : null}
    </TravelModeFrame>
  );
}
