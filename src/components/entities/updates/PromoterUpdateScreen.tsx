import { useRouter } from 'expo-router';

import { Screen } from '@design/layout/Screen';
import { Avatar } from '@design/media/Avatar';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { isUuid } from '@/core/text/uuid';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { fetchPromoterUpdate } from '@/services/professional/promoterUpdates';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { openEntityProfile } from '@/services/shell/navigation/openProfile';

import { PromoterUpdateCard } from './PromoterUpdateCard';

export function PromoterUpdateScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const id = useRouteParam('id') ?? '';
  const {
    data: update,
    status,
    reload,
  } = useScopedRead(isUuid(id) ? id : null, () => fetchPromoterUpdate(id), useWhileOpen());
  if (status === 'off' || update === null) {
    return (
      <RouteNotFoundState title={t('routeNotFound.updateTitle')} message={t('routeNotFound.updateBody')} />
    );
  }

  return (
    <Screen
      title={t('entityProfile.promoter.screenTitle')}
      scroll={update !== undefined || status === 'failed'}
      onBack={() => goBackOrHome(router)}
      testID="promoter-update"
    >
      {status === 'loading' && <LoadingState variant="skeleton" />}
      <InlineError
        message={status === 'failed' ? t('errors.couldNotLoad') : undefined}
        onRetry={() => void reload()}
      />
      {update && (
        <>
          <ListRow
            title={update.entityName}
            leading={<Avatar name={update.entityName} size={44} shape="rounded" />}
            onPress={() =>
              openEntityProfile(router, {
                entityType: update.entityType,
                key: update.entityId,
                name: update.entityName,
              })
            }
          />
          <PromoterUpdateCard update={update} />
        </>
      )}
    </Screen>
  );
}
