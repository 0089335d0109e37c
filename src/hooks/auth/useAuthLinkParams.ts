import { useLocalSearchParams, useNavigation } from 'expo-router';
import { useEffect, useState } from 'react';

import {
  type AuthCallbackParams,
  authParamsFromRoute,
  authParamsFromUrl,
  buildAuthLinkKey,
} from '@/domain/auth/authLinks';
import { forgetLinkCredentials } from '@/platform/links/incomingLinks';

const NO_LINK = buildAuthLinkKey({});

/** The credentials of the link that opened the screen. They change only for a new link, and leave the address bar. */
export function useAuthLinkParams(): AuthCallbackParams {
  const navigation = useNavigation<{ replaceParams: (params: object) => void }>();
  const route = useLocalSearchParams();
  const fragment = route['#'];
  const inRoute = {
    ...(typeof fragment === 'string' ? authParamsFromUrl(`#${fragment}`) : null),
    ...authParamsFromRoute(route),
  };
  const routeKey = buildAuthLinkKey(inRoute);

  const [params, setParams] = useState(inRoute);
  if (routeKey !== NO_LINK && routeKey !== buildAuthLinkKey(params)) setParams(inRoute);

  useEffect(() => {
    if (routeKey === NO_LINK) return;
    // The router would write them back to the address bar for as long as its own state holds them.
    navigation.replaceParams({});
    forgetLinkCredentials();
  }, [navigation, routeKey]);

  return params;
}
