import { useAppTranslation } from '@i18n/useAppTranslation';

import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { asPublicEntityType } from '@/domain/entities/publicEntity';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

import { EntityProfileScreen } from './EntityProfileScreen';

export function EntityProfileRoute() {
  const { t } = useAppTranslation();
  const entityType = asPublicEntityType(useRouteParam('type'));
  const canonicalKey = useRouteParam('key');
  const name = useRouteParam('name');
  const cityKey = useRouteParam('cityKey');
  const presentation = useRouteParam('presentation');

  if (!entityType || !(canonicalKey || name)) {
    return (
      <RouteNotFoundState
        title={t('routeNotFound.profileTitle')}
        message={t('routeNotFound.profileBroken')}
      />
    );
  }
  return (
    <EntityProfileScreen
      {...{ entityType, canonicalKey, name, cityKey }}
      presentation={presentation === 'organization' ? presentation : undefined}
    />
  );
}
