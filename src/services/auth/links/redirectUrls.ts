import { authSettings } from '@config/auth';
import { linkSettings } from '@config/links';

import { fillPath } from '@/domain/shell/routeHref';
import { getPageOrigin } from '@/platform/links/incomingLinks';

type LinkPath = '/callback' | '/reset-password';

const APP_SCHEME = 'oravine';

export function buildAuthRedirectUrl(path: LinkPath): string {
  return `${APP_SCHEME}://${path}`;
}

/**
 * In a browser, the link must return to the page's origin, because only that origin's storage has the code verifier.
 */
function buildEmailRedirectUrl(path: LinkPath): string {
  const pageOrigin = getPageOrigin();
  if (!pageOrigin && authSettings.directAppLinks) return buildAuthRedirectUrl(path);
  const origin = pageOrigin ?? (authSettings.webRedirectBase || linkSettings.webOrigin);
  return origin + fillPath(`/auth${path}`, {});
}

export const getAuthCallbackRedirectUrl = () => buildEmailRedirectUrl('/callback');
export const getPasswordResetRedirectUrl = () => buildEmailRedirectUrl('/reset-password');
