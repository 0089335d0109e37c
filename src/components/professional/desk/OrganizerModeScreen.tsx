import { useRouter } from 'expo-router';

import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { organizerModeEntryVisible } from '@/domain/professional/organizerMode';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { useOrganizerMode } from '@/hooks/professional/useOrganizerMode';
import { usePilotEntitlement } from '@/hooks/professional/usePilotEntitlement';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { ActingAsSwitcher } from '../ActingAsSwitcher';
import { OrganizerDesk } from './OrganizerDesk';
import { OrganizerSteps } from './OrganizerSteps';

export function OrganizerModeScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const pilot = usePilotEntitlement();
  const isEntitled = organizerModeEntryVisible(pilot.entitled);
  const model = useOrganizerMode(isEntitled && !pilot.loading && !pilot.error);

  function drawContent() {
    if (pilot.error)
      return (
        <EmptyState
          variant="card"
          icon="cloud-offline-outline"
          title={t('errors.couldNotLoad')}
          body={t('settings.organizerMode.entitlementFailed')}
          actionLabel={t('common.tryAgain')}
          onAction={pilot.retry}
        />
      );
    if (pilot.loading) return <LoadingState variant="skeleton" bleeds />;
    if (!isEntitled)
      return (
        <EmptyState
          variant="card"
          icon="lock-closed-outline"
          title={t('professional.refusals.pilotOnly')}
          actionLabel={t('settings.becomePromoter.manageRoles')}
          onAction={() => router.dismissTo(PROFILE_ROUTES.professionalProfiles)}
        />
      );
    return (
      <>
        <ActingAsSwitcher prompt={t('settings.organizerMode.deskOf')} />
        <InlineError
          message={model.hasFailed ? t('settings.organizerMode.loadFailed') : null}
          onRetry={model.reload}
        />
        {model.isLoading && <LoadingState variant="skeleton" bleeds />}
        {model.identity && model.data && (
          <OrganizerDesk key={model.identity.entityId} model={model} identity={model.identity} />
        )}
        {!model.identity && !model.isLoading && !model.hasFailed && <OrganizerSteps model={model} />}
      </>
    );
  }

  return (
    <Screen
      title={t('settings.organizerMode.title')}
      onBack={() => goBackOrHome(router)}
      onRefresh={isEntitled ? model.reload : undefined}
      testID="organizer-mode"
    >
      {drawContent()}
    </Screen>
  );
}
