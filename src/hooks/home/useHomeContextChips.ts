import type { IconName } from '@design/media/Icon';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isPresent } from '@/core/values/lists';
import { joinLine } from '@/domain/events/labels/displayText';
import { buildUpForRandomUiContext } from '@/domain/profile/upForRandom';
import { useTravelModeUiContext } from '@/hooks/travel/useTravelMode';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { useActiveCulturalProgramme } from './useActiveCulturalProgramme';

export interface HomeContextChip {
  id: string;
  label: string;
  tone?: 'matchdayTeam';
  active?: boolean;
  iconName?: IconName;
  onPress?: () => void;
  disabled?: boolean;
  accessibilityLabel?: string;
}

export function useUpForRandomUiContext() {
  useAppTranslation();
  return buildUpForRandomUiContext(useProfileStore((state) => state.profile?.upForRandom));
}

function useTripChip(onPress: () => void): HomeContextChip | null {
  const { t } = useAppTranslation();
  const trip = useTravelModeUiContext();
  if (!trip?.active) return null;

  const label = joinLine(trip.locationLabel, trip.dateRangeLabel);
  const accessibilityLabel = t('home.chips.tripA11y', { trip: label });
  return { id: 'travel', label, accessibilityLabel, active: true, iconName: 'airplane-outline', onPress };
}

interface ChipActions {
  onOpenTravelDetails: () => void;
  onExplainMix: () => void;
}

export function useHomeContextChips({ onOpenTravelDetails, onExplainMix }: ChipActions): HomeContextChip[] {
  const trip = useTripChip(onOpenTravelDetails);
  const mix = useUpForRandomUiContext();
  const programme = useActiveCulturalProgramme();

  const chips: (HomeContextChip | null)[] = [
    trip,
    mix && {
      id: 'mix',
      label: mix.headerCue,
      accessibilityLabel: mix.homeLabel,
      iconName: 'shuffle',
      active: true,
      onPress: onExplainMix,
    },
    programme && { id: programme.id, label: programme.name, iconName: 'color-palette-outline' },
  ];
  return chips.filter(isPresent);
}
