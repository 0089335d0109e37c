import type { IconName } from '@design/media/Icon';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isPresent } from '@/core/values/lists';
import { joinLine } from '@/domain/events/labels/displayText';
import { buildUpForRandomUiContext } from '@/domain/profile/upForRandom';
import { useHasOpened } from '@/hooks/shell/useHasOpened';
import { useMatchday } from '@/hooks/sports/useMatchday';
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

function useMatchdayChip(): HomeContextChip | null {
  const { t } = useAppTranslation();
  const { eligible, sportsLayerActive, matchdayEnabled, primaryTeamLabel, setMatchdayEnabled } =
    useMatchday();
  // Stays after it was turned off, as the way back.
  const isOffered = useHasOpened(eligible || sportsLayerActive || matchdayEnabled);
  if (!isOffered) return null;

  const team = matchdayEnabled && primaryTeamLabel ? translateKnownCopy(primaryTeamLabel, t) : undefined;
  return {
    id: 'matchday',
    label: team ?? t('home.matchday'),
    tone: team ? 'matchdayTeam' : undefined,
    active: matchdayEnabled,
    iconName: 'football-outline',
    onPress: () => setMatchdayEnabled(!matchdayEnabled),
    accessibilityLabel: t(matchdayEnabled ? 'home.chips.matchdayOff' : 'home.chips.matchdayOn'),
  };
}

interface ChipActions {
  onOpenTravelDetails: () => void;
  onExplainMix: () => void;
}

/** The modes that shape the feed right now. */
export function useHomeContextChips({ onOpenTravelDetails, onExplainMix }: ChipActions): HomeContextChip[] {
  const trip = useTripChip(onOpenTravelDetails);
  const matchday = useMatchdayChip();
  const mix = useUpForRandomUiContext();
  const programme = useActiveCulturalProgramme();

  const chips: (HomeContextChip | null)[] = [
    trip,
    matchday,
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
