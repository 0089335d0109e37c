import { Redirect } from 'expo-router';

import { useRouteParam } from '@/hooks/shell/useRouteParam';

export default function EventGuestHubRoute() {
  const params = { id: useRouteParam('id') ?? '', title: useRouteParam('title') };
  return <Redirect href={{ pathname: '/event/[id]/guests', params }} />;
}
