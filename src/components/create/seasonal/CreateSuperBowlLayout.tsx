import { Stack } from 'expo-router';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { isMajorEventEntryPointsEnabled } from '@/domain/sports/majorEvents/registry';
import { useCampaignSwitches } from '@/hooks/sports/useCampaignSwitches';

import { SeasonalExperienceArchivedState } from './SeasonalExperienceArchivedState';

export function CreateSuperBowlLayout() {
  const { t } = useAppTranslation();
  useCampaignSwitches();
  return isMajorEventEntryPointsEnabled('super_bowl_lxi') ? (
    <Stack screenOptions={{ headerShown: false }} />
  ) : (
    <SeasonalExperienceArchivedState
      title={t('errors.superBowlArchivedTitle')}
      message={t('errors.superBowlArchivedMessage')}
      backLabel={t('errors.superBowlArchivedBack')}
    />
  );
}
