import type { Member, MemberOptions } from '../backend/testing/backendKit';
import { setUpTestBackend } from '../backend/testing/testBackend';
import { localSettings } from '../localSettings';
import { device } from './device';

// Import the app's modules at each use, because `restart` replaces them.

async function getClient() {
  const { getSupabase } = await import('@/core/backend/client');
  return getSupabase();
}

async function applySettings(settings: Record<string, string>): Promise<void> {
  globalThis.__ORAVINE_SETTINGS__ = settings;
  // The test file has already imported the app with the settings of a build without a backend. So change these settings
  // too.
  const { backendSettings } = await import('@config/backend');
  backendSettings.url = settings.EXPO_PUBLIC_SUPABASE_URL ?? '';
  backendSettings.anonKey = settings.EXPO_PUBLIC_SUPABASE_ANON_KEY ?? '';
}

/** Copies the client's session to the session store, without the side effects of a real sign-in or sign-out. */
async function publishSession(): Promise<void> {
  const { syncSessionFromSupabaseAuth } = await import('@/core/session/backendSession');
  const { setSignedInUser } = await import('./session');
  const { data } = await (await getClient()).auth.getSession();
  if (data.session) syncSessionFromSupabaseAuth(data.session);
  else setSignedInUser(null);
}

async function signIn({ email, password }: Pick<Member, 'email' | 'password'>): Promise<void> {
  const { error } = await (await getClient()).auth.signInWithPassword({ email, password });
  if (error) throw error;
  await publishSession();
}

async function signOut(): Promise<void> {
  await (await getClient()).auth.signOut({ scope: 'local' });
  await publishSession();
}

async function stopClient(): Promise<void> {
  const client = await getClient();
  await client.auth.stopAutoRefresh();
  await client.removeAllChannels();
}

/** Call this once, at the top of a `*.backend.test.ts`. */
export function setUpApp(options?: Parameters<typeof setUpTestBackend>[0]) {
  afterAll(async () => {
    // Cut the connection first, because reports and logs that are sent in the background must not reach a backend that
    // is stopping.
    device.isOnline = false;
    await Promise.allSettled(device.responses);
    await stopClient();
  });
  const backend = setUpTestBackend(options);

  beforeAll(async () => {
    await applySettings(localSettings(backend.address));
    await publishSession();
  });

  afterEach(() => {
    device.setOnline(true);
    device.requests = [];
    device.interceptions = [];
  });

  return {
    backend,
    signIn,
    signOut,

    /** The returned member's `client` acts as the member's second device. */
    async signInNewMember(memberOptions?: MemberOptions): Promise<Member> {
      const member = await backend.createMember(memberOptions);
      await signIn(member);
      return member;
    },

    /** Only the app's requests fail. The test itself can still reach the backend. */
    goOffline: () => device.setOnline(false),
    goOnline: () => device.setOnline(true),

    /**
     * Starts the app a second time beside the first, like another browser tab. After this, import its modules with
     * `await import()`.
     */
    async openTab(): Promise<void> {
      device.openTab();
      await publishSession();
    },

    /** After this, import the app's modules with `await import()`. */
    async restart(): Promise<void> {
      await stopClient();
      device.restartApp();
      await publishSession();
    },
  };
}
