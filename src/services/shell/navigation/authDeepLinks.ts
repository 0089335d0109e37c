import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { resolveAuthIntentFromLinkType } from '@/domain/auth/authIntent';
import {
  authParamsFromUrl,
  hasAuthExchangeParams,
  isAuthDeepLinkUrl,
  isPasswordRecoveryDeepLinkUrl,
  readAuthLinkError,
} from '@/domain/auth/authLinks';
import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import type { PlainHref } from '@/domain/shell/routeHref';
import { setAuthIntent } from '@/services/auth/authIntent';
import { markPendingPasswordRecovery } from '@/services/auth/recovery/recoveryFlags';

const CALLBACK_ROUTE = '/(auth)/callback';

export function routeAuthDeepLink(router: { replace: (href: PlainHref) => void }, url: string): boolean {
  if (!isAuthDeepLinkUrl(url)) return false;
  const params = authParamsFromUrl(url);
  const hasCredentials = hasAuthExchangeParams(params);
  if (!hasCredentials && !params.type && !params.message && !readAuthLinkError(params)) return false;

  const recovery = isPasswordRecoveryDeepLinkUrl(url);
  // Anyone can write a link. A link that cannot sign anyone in must not change how later sign-ins are handled.
  if (hasCredentials) {
    if (recovery) markPendingPasswordRecovery();
    setAuthIntent(recovery ? 'password_recovery' : (resolveAuthIntentFromLinkType(params.type) ?? 'sign_in'));
  }

  logFeatureEvent({
    feature: 'auth',
    event: 'auth_deep_link_routed',
    data: {
      recovery,
      hasCode: Boolean(params.code),
      hasTokenHash: Boolean(params.token_hash),
      hasAccessToken: Boolean(params.access_token),
      type: params.type ?? null,
    },
  });
  const query = new URLSearchParams(params).toString();
  router.replace(`${recovery ? AUTH_ROUTES.resetPassword : CALLBACK_ROUTE}?${query}`);
  return true;
}

/** True for the link in the e-mail that invites someone to finish onboarding. */
export function isOnboardingEmailResumeUrl(url: string | null | undefined): boolean {
  const query = /^oravine:(?:\/\/)?\/\?([^#]*)/i.exec(url ?? '')?.[1];
  return new URLSearchParams(query).get('resume') === '1';
}
