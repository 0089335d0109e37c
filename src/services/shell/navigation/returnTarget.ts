import { readStoredJson } from '@/core/storage/storedJson';
import { HOUR_MS } from '@/core/time/durations';
import { isFiniteNumber, readRecord } from '@/core/values/read';
import { isAppPath, type PlainHref } from '@/domain/shell/routeHref';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

// Stored, because a sign-in link from an e-mail starts the app anew.
const STORAGE_KEY = 'oravine.return_target_v1';
const LIFETIME_MS = HOUR_MS;

/** Keeps the place that a signed-out visitor asked for. Losing it costs only the way back there. */
export async function rememberReturnTarget(href: string): Promise<void> {
  if (!isAppPath(href)) return;
  const record = JSON.stringify({ href, savedAt: Date.now() });
  await keyValueStorage.setItem(STORAGE_KEY, record).catch(() => undefined);
}

export function forgetReturnTarget(): Promise<void> {
  return keyValueStorage.removeItem(STORAGE_KEY);
}

export async function takeReturnTarget(): Promise<PlainHref | null> {
  try {
    const { href, savedAt } = readRecord(await readStoredJson(STORAGE_KEY, { feature: 'app' }));
    if (href !== undefined) await forgetReturnTarget();
    return isAppPath(href) && isFiniteNumber(savedAt) && Date.now() - savedAt < LIFETIME_MS ? href : null;
  } catch {
    return null;
  }
}
