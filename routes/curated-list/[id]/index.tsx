import { useAppTranslation } from '@i18n/useAppTranslation';

import { lazyCuratedScreen } from '@/components/shell/lazyScreen';
import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { isUuid } from '@/core/text/uuid';
import { getCuratedDirectoryNeighborhood } from '@/domain/curated/directory';
import { isCuratedListUnderEditorialReview } from '@/domain/curated/editorialHolds';
import { useReleaseRouteTransition } from '@/hooks/shell/useReleaseRouteTransition';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { curatedListRouteKey } from '@/services/shell/navigation/pushOnce';

const CuratedListDetailScreen = lazyCuratedScreen((screens) => screens.CuratedListDetailScreen);

export default function CuratedListRoute() {
  const { t } = useAppTranslation();
  const id = useRouteParam('id');
  const borough = useRouteParam('borough');
  const localityId = useRouteParam('locality') ?? borough;
  const neighborhoodId = useRouteParam('neighborhood');
  const regionCode = useRouteParam('region');
  const isList = isUuid(id);
  useReleaseRouteTransition(isList ? curatedListRouteKey(id) : undefined);

  if (!isList || isCuratedListUnderEditorialReview(id)) {
    const message = isList ? 'routeNotFound.listUnavailable' : 'routeNotFound.listBroken';
    return <RouteNotFoundState title={t('routeNotFound.listTitle')} message={t(message)} />;
  }
  const neighborhood =
    localityId && neighborhoodId ? getCuratedDirectoryNeighborhood(localityId, neighborhoodId) : null;
  return (
    <CuratedListDetailScreen
      listId={id}
      neighborhood={
        neighborhood
          ? { scope: { localityId, neighborhoodId: neighborhood.id, regionCode }, label: neighborhood.label }
          : undefined
      }
    />
  );
}
