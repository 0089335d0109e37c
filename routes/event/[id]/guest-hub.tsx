import { Redirect } from 'expo-router';

import { compactRouteParams } from '@/domain/shell/routeParams';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

export default function EventGuestHubRoute() {
  const params = compactRouteParams({ id: useRouteParam('id'), title: useRouteParam('title') });
  return <Redirect href={{ pathname: '/event/[id]/guests', params }} />;
}
