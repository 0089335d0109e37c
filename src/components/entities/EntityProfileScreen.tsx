import { useRouter } from 'expo-router';
import { useEffect } from 'react';

import { Screen } from '@design/layout/Screen';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { useEntityProfile } from '@/hooks/entities/useEntityProfile';
import { recordEntityProfileView } from '@/services/entities/audienceSignals';
import type { EntityProfileRequest } from '@/services/entities/publicEntities';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { EntityPage } from './profile/EntityPage';
import { VenuePage } from './venue/VenuePage';

interface EntityProfileScreenProps extends EntityProfileRequest {
  presentation?: 'organization';
}

export function EntityProfileScreen({ presentation, ...request }: EntityProfileScreenProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const profile = useEntityProfile(request);
  const { entity, isLoading, loadFailed, notFound, refetch } = profile;
  const entityId = entity?.id;

  useEffect(() => {
    if (entityId) recordEntityProfileView(entityId);
  }, [entityId]);

  if (entity) {
    return entity.entityType === 'venue' ? (
      <VenuePage profile={profile} entity={entity} />
    ) : (
      <EntityPage
        profile={profile}
        entity={entity}
        kind={presentation ?? entity.entityType}
        cityKey={request.cityKey}
      />
    );
  }
  if (notFound) {
    return (
      <RouteNotFoundState
        title={t('routeNotFound.profileTitle')}
        message={t('routeNotFound.profileBroken')}
      />
    );
  }
  return (
    <Screen title={request.name ?? ''} scroll={!isLoading} onBack={() => goBackOrHome(router)}>
      {isLoading ? (
        <LoadingState variant="skeleton-profile" />
      ) : (
        <InlineError message={loadFailed ? t('errors.couldNotLoad') : undefined} onRetry={refetch} />
      )}
    </Screen>
  );
}
