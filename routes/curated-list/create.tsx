import { Redirect } from 'expo-router';

import { lazyCuratedScreen } from '@/components/shell/lazyScreen';
import { isUuid } from '@/core/text/uuid';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const CuratedListCreateScreen = lazyCuratedScreen((screens) => screens.CuratedListCreateScreen);

export default function CuratedListCreateRoute() {
  const curatorEntityId = useRouteParam('curatorEntityId');
  return isUuid(curatorEntityId) ? (
    <CuratedListCreateScreen curatorEntityId={curatorEntityId} />
  ) : (
    <Redirect href="/(tabs)" />
  );
}
