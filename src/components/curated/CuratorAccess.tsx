import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';

import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { ProfessionalHome } from '@/domain/professional/professionalHomes';
import { useCuratorAccess } from '@/hooks/curated/useCuratorAccess';
import { goBackOrHome, goHome } from '@/services/shell/navigation/leaveScreen';

interface CuratorAccessProps {
  target: Parameters<typeof useCuratorAccess>[0];
  children: (curator: ProfessionalHome) => ReactNode;
}

/** Renders `children` only for a member who runs the curator profile. The backend checks the access as well. */
export function CuratorAccess({ target, children }: CuratorAccessProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { data: curator, status, reload } = useCuratorAccess(target);
  if (curator) return children(curator);

  const isUnavailable = status === 'failed';
  return (
    <Screen title="" onBack={() => goBackOrHome(router)} testID="curator-access">
      {status === 'loading' ? (
        <LoadingState variant="spinner" label={t('curatorDraftV41.checking')} />
      ) : (
        <EmptyState
          variant="card"
          icon={isUnavailable ? 'cloud-offline-outline' : 'lock-closed-outline'}
          title={t(isUnavailable ? 'curatorDraftV41.unavailable' : 'curatorDraftV41.denied')}
          body={t('curatorDraftV41.accessHint')}
          actionLabel={t(isUnavailable ? 'curatorDraftV41.retry' : 'curatorDraftV41.returnHome')}
          onAction={() => (isUnavailable ? void reload() : goHome(router))}
        />
      )}
    </Screen>
  );
}
