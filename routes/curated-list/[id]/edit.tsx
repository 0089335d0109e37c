import { useAppTranslation } from '@i18n/useAppTranslation';

import { lazyCuratedScreen } from '@/components/shell/lazyScreen';
import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { isUuid } from '@/core/text/uuid';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const CuratedListEditScreen = lazyCuratedScreen((screens) => screens.CuratedListEditScreen);

export default function CuratedListEditRoute() {
  const { t } = useAppTranslation();
  const id = useRouteParam('id');
  return isUuid(id) ? (
    <CuratedListEditScreen listId={id} />
  ) : (
    <RouteNotFoundState title={t('routeNotFound.listTitle')} message={t('routeNotFound.listBroken')} />
  );
}
