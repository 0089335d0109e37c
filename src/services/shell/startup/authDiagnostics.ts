import { backendSettings } from '@config/backend';
import { buildSettings } from '@config/build';

import { isSupabaseConfigured } from '@/core/backend/client';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { parseUrl } from '@/core/text/url';
import { isOneOf } from '@/core/values/read';
import { isBetaInviteOnlyEnabled } from '@/services/auth/betaProgram';
import { getAuthCallbackRedirectUrl, getPasswordResetRedirectUrl } from '@/services/auth/links/redirectUrls';

function describeHost(url: string | null | undefined): string {
  if (!url) return 'missing';
  return parseUrl(url)?.host ?? 'invalid';
}

/** Helps to find out why sign-in links do not work. */
export function logAuthDiagnosticsOnStartup(): void {
  const buildProfile = buildSettings.profile;
  if (!isOneOf(buildProfile, ['preview', 'development'])) return;

  logFeatureEvent({
    feature: 'auth',
    event: 'startup_diagnostics',
    data: {
      supabaseHost: describeHost(backendSettings.url),
      anonKeyPresent: Boolean(backendSettings.anonKey),
      supabaseConfigured: isSupabaseConfigured(),
      betaInviteOnly: isBetaInviteOnlyEnabled(),
      authCallbackRedirect: getAuthCallbackRedirectUrl(),
      passwordResetRedirect: getPasswordResetRedirectUrl(),
      buildProfile,
    },
  });
}
