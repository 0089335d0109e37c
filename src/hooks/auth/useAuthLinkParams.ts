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

/** Also removes the link's credentials from the address bar. */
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
    // Clear the router's own state too. Otherwise, the router would write the credentials back to the address bar.
    navigation.replaceParams({});
    forgetLinkCredentials();
  }, [navigation, routeKey]);

  return params;
}
