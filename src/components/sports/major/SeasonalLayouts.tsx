import { Stack } from 'expo-router';
import type { ComponentProps } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { SeasonalExperienceArchivedState } from '@/components/create/seasonal/SeasonalExperienceArchivedState';
import { isMajorEventEntryPointsEnabled } from '@/domain/sports/majorEvents/registry';
import { TOUR_CHAMPIONSHIP_2026_ID } from '@/domain/sports/majorEvents/tourChampionship';
import { SUPER_BOWL_LXI_ID } from '@/domain/sports/majorEvents/tournaments';
import { US_OPEN_2026_ID } from '@/domain/sports/majorEvents/usOpen';
import { useCampaignSwitches } from '@/hooks/sports/useCampaignSwitches';

interface SeasonalGateProps {
  eventId: string;
  archived: ComponentProps<typeof SeasonalExperienceArchivedState>;
}

function SeasonalGate({ eventId, archived }: SeasonalGateProps) {
  useCampaignSwitches();
  return isMajorEventEntryPointsEnabled(eventId) ? (
    <Stack screenOptions={{ headerShown: false, animation: 'slide_from_right' }} />
  ) : (
    <SeasonalExperienceArchivedState {...archived} />
  );
}

export function SuperBowlLayout() {
  const { t } = useAppTranslation();
  return (
    <SeasonalGate
      eventId={SUPER_BOWL_LXI_ID}
      archived={{
        title: t('errors.superBowlArchivedTitle'),
        message: t('errors.superBowlArchivedMessage'),
        backLabel: t('errors.superBowlArchivedBack'),
      }}
    />
  );
}

export function TourChampionshipLayout() {
  const { t } = useAppTranslation();
  return (
    <SeasonalGate
      eventId={TOUR_CHAMPIONSHIP_2026_ID}
      archived={{
        title: t('majorSports.archivedTitle'),
        message: t('majorSports.archivedMessage'),
        backLabel: t('common.back'),
      }}
    />
  );
}

export function UsOpenLayout() {
  const { t } = useAppTranslation();
  return (
    <SeasonalGate
      eventId={US_OPEN_2026_ID}
      archived={{
        title: t('errors.usOpenArchivedTitle'),
        message: t('errors.usOpenArchivedMessage'),
        backLabel: t('errors.usOpenArchivedBack'),
      }}
    />
  );
}
