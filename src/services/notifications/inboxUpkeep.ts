import { t } from '@i18n/i18n';

import { createInFlight } from '@/core/async/inFlight';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { getBuildInfo } from '@/core/build/buildInfo';
import { resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { readOwnedAsyncJson, writeOwnedAsyncJson } from '@/core/storage/ownedStorage';
import { MINUTE_MS } from '@/core/time/durations';
import {
  isReleaseNewerThanInstalled,
  pickLatestReleaseForPlatform,
} from '@/domain/notifications/releaseVersions';
import { getPlatformName } from '@/platform/app/appInfo';

import { ensureWelcomeNotification } from './notificationWrites';
import { ensureUserEventStartReminders, ensureUserTeamMatchReminders } from './startReminders';

const WELCOME_STORAGE_KEY = '@lumaroo/welcome_notification_v1';
const UPKEEP_INTERVAL_MS = 5 * MINUTE_MS;

/** Does nothing while the member has no profile. The next call tries again. */
async function ensureWelcome(userId: string): Promise<void> {
  const wasEnsured = await readOwnedAsyncJson({
    key: WELCOME_STORAGE_KEY,
    fallback: false,
    isData: (data): data is boolean => data === true,
    feature: 'notifications',
    source: 'welcomeNotification.read',
  });
  if (wasEnsured) return;

  const copy = {
    title: t('notifications.fallback.system.title'),
    body: t('notifications.fallback.system.body'),
  };
  const welcome = await ensureWelcomeNotification(copy, userId);
  if (!welcome.ok) return;
  // If the device can't store this, the welcome message is requested again. The backend creates it only once.
  await writeOwnedAsyncJson(WELCOME_STORAGE_KEY, true, { expectedOwnerId: userId }).catch(() => undefined);
}

/** The backend announces each release to a member only once. */
export const announceNewRelease = neverThrowing(
  { feature: 'notifications', message: 'app_releases_fetch_failed' },
  async (expectedUserId?: string): Promise<BackendResult<null>> => {
    const write = await beginWrite({
      feature: 'notifications',
      action: 'announce_release',
      kind: 'notification',
      expectedUserId,
    });
    if (!write.ok) return write;

    const { client, fail } = write.data;
    const releases = await client
      .from('app_releases')
      .select('id, platform, version, build_number, published_at')
      .order('published_at', { ascending: false })
      .limit(20);
    if (releases.error) return fail.fromDatabase(releases.error);

    const latest = pickLatestReleaseForPlatform(releases.data, getPlatformName());
    if (!latest || !isReleaseNewerThanInstalled(latest, getBuildInfo())) return createBackendSuccess(null);
    const { error } = await client.rpc('announce_app_release', { p_release_id: latest.id });
    return error ? fail.fromDatabase(error) : createBackendSuccess(null);
  },
);

/** Shares one request, because several parts of the app call this at start-up. */
const welcoming = createInFlight<void>();
let lastUpkeep = { userId: '', at: -Infinity };

/** Doesn't reload the inbox, because new rows reach it through its live feed. */
export async function runInboxUpkeep(): Promise<void> {
  const userId = resolveAuthSessionUserIdFromStore();
  if (!userId) return;
  await welcoming.run(userId, () => ensureWelcome(userId));
  if (lastUpkeep.userId === userId && Date.now() - lastUpkeep.at < UPKEEP_INTERVAL_MS) return;

  lastUpkeep = { userId, at: Date.now() };
  await Promise.all([
    ensureUserEventStartReminders(userId),
    ensureUserTeamMatchReminders(userId),
    announceNewRelease(userId),
  ]);
}
