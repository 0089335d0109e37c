import { useRouter } from 'expo-router';

import { Screen } from '@design/layout/Screen';
import type { IconName } from '@design/media/Icon';
import { EmptyState } from '@design/states/EmptyState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { goHome } from '@/services/shell/navigation/leaveScreen';

interface ProfileRequestedProps {
  icon: IconName;
  title: string;
  body: string;
  testID: string;
}

export function ProfileRequested({ testID, ...outcome }: ProfileRequestedProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  return (
    <Screen testID={testID}>
      <EmptyState
        variant="card"
        {...outcome}
        actionLabel={t('settings.becomePromoter.manageRoles')}
        onAction={() => router.dismissTo(PROFILE_ROUTES.professionalProfiles)}
        secondaryActionLabel={t('settings.becomePromoter.browse')}
        onSecondaryAction={() => goHome(router)}
      />
    </Screen>
  );
}
