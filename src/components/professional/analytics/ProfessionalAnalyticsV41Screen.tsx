import { useRouter } from 'expo-router';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { fetchProfessionalAnalyticsV41 } from '@/services/professional/professionalDetail';

import { AnalyticsTiles } from './AnalyticsTiles';
import { WorkScreen, type WorkScreenRole } from './WorkScreen';

interface ProfessionalAnalyticsV41ScreenProps {
  role: WorkScreenRole;
  entityId: string;
}

export function ProfessionalAnalyticsV41Screen({ role, entityId }: ProfessionalAnalyticsV41ScreenProps) {
  const { t } = useAppTranslation();
  const router = useRouter();

  return (
    <WorkScreen role={role} entityId={entityId} page="figures" fetch={fetchProfessionalAnalyticsV41}>
      {({ analytics }) => (
        <>
          <AnalyticsTiles analytics={analytics} />
          <OvActionButton
            label={t('settings.organizerMode.openAnalytics')}
            onPress={() => router.push({ pathname: PROFILE_ROUTES.promoterAnalytics, params: { entityId } })}
          />
          <Text variant="supporting" color="v3TextMuted">
            {t('settings.promoterAnalytics.eventsCaption')}
          </Text>
        </>
      )}
    </WorkScreen>
  );
}
