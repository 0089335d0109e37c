import { withTimeout } from '@/core/async/timeout';
import { signedOutUnconfirmedSession } from '@/core/session/authSession';
import { getAuthSession, useAuthSessionStore } from '@/core/session/sessionStore';
import { captureError } from '@/core/telemetry/captureError';
import { hydrateAuthSession } from '@/stores/auth/session';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useLocaleStore } from '@/stores/settings/useLocaleStore';

export function reportBootstrapFailure(error: unknown, step: string, feature = 'auth'): void {
  captureError(error, { feature, source: `bootstrapAppSession.${step}` });
}

export function withBootstrapLimit<T>(work: Promise<T>, ms: number, label: string): Promise<T> {
  return withTimeout(work, ms, `bootstrap_timeout:${label}`);
}

function forceAuthHydrated(): void {
  const session = getAuthSession();
  useAuthSessionStore.setState({
    hydrated: true,
    session: session.isAuthenticated ? session : signedOutUnconfirmedSession,
  });
}

const STORES = [
  {
    label: 'authSessionStore.hydrate',
    step: 'authHydrateTimeout',
    limitMs: 10_000,
    hydrate: () => hydrateAuthSession(),
    giveUp: forceAuthHydrated,
  },
  {
    label: 'localeStore.hydrate',
    step: 'localeHydrateTimeout',
    limitMs: 5000,
    hydrate: () => useLocaleStore.getState().hydrate(),
    giveUp: () => useLocaleStore.setState({ hydrated: true }),
  },
  {
    label: 'onboardingStore.hydrate',
    step: 'onboardingHydrateTimeout',
    limitMs: 5000,
    hydrate: () => useOnboardingStore.getState().hydrate(),
    giveUp: () => useOnboardingStore.setState({ hydrated: true }),
  },
];

export async function hydrateStartupStores(): Promise<void> {
  await Promise.all(
    STORES.map(async ({ label, step, limitMs, hydrate, giveUp }) => {
      try {
        await withBootstrapLimit(hydrate(), limitMs, label);
      } catch (error) {
        reportBootstrapFailure(error, step);
        giveUp();
      }
    }),
  );
}
