import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';

import { ChipGroup } from '@design/choices/ChipGroup';
import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { withReadTimeout } from '@/core/backend/readTimeout';
import type { BackendResult } from '@/core/backend/result';
import type { ProfessionalHome } from '@/domain/professional/professionalHomes';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import type { WorkSubject } from '@/services/professional/professionalDetail';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

const PAGES = {
  organizer: { events: PROFILE_ROUTES.organizerEvents, figures: PROFILE_ROUTES.organizerAnalytics },
  promoter: { events: PROFILE_ROUTES.promoterEvents, figures: PROFILE_ROUTES.promoterPerformance },
} as const;
type Page = keyof (typeof PAGES)['organizer'];

export type WorkScreenRole = keyof typeof PAGES;

interface WorkScreenProps<Data> {
  role: WorkScreenRole;
  entityId: string;
  page: Page;
  fetch: (subject: WorkSubject) => Promise<BackendResult<Data | null>>;
  children: (data: Data, reload: () => void) => ReactNode;
}

export function WorkScreen<Data extends { home: ProfessionalHome }>({
  role,
  entityId,
  page,
  fetch,
  children,
}: WorkScreenProps<Data>) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { data, status, reload } = useScopedRead(`${page}:${role}:${entityId}`, () =>
    withReadTimeout(fetch({ role, entityId }), 'professional_detail_timeout'),
  );

  return (
    <Screen
      eyebrow={data?.home.label ?? t(`entityProfile.type.${role}`)}
      title={t(`professional.work.${page}`)}
      subtitle={t(`professional.work.${page}Subtitle`)}
      onBack={() => goBackOrHome(router)}
      onRefresh={() => void reload()}
      refreshing={status === 'refreshing'}
      testID={`professional-${page}`}
    >
      {status === 'loading' && <LoadingState variant="skeleton" bleeds />}
      {status === 'failed' && (
        <EmptyState
          variant="card"
          icon="cloud-offline-outline"
          title={t('professionalHome.verifyError.title')}
          body={t('professionalHome.verifyError.body')}
          actionLabel={t('common.tryAgain')}
          onAction={() => void reload()}
        />
      )}
      {data === null && (
        <EmptyState
          variant="card"
          icon="lock-closed-outline"
          title={t('professionalHome.accessChanged.title')}
          body={t('professionalHome.accessChanged.body')}
        />
      )}
      {data && (
        <>
          <ChipGroup
            label={t('professionalProfiles.work')}
            choices={(['events', 'figures'] as const).map((value) => ({
              value,
              label: t(`professional.work.${value}`),
            }))}
            value={page}
            onChange={(next) => {
              if (next !== page) router.replace({ pathname: PAGES[role][next], params: { entityId } });
            }}
          />
          {children(data, () => void reload())}
        </>
      )}
    </Screen>
  );
}
