import { HOUR_MS } from '@/core/time/durations';
import { isFiniteNumber, parseJson, readRecord } from '@/core/values/read';
import { isAppPath, type PlainHref } from '@/domain/shell/routeHref';
import { secureStorage } from '@/platform/storage/secureStorage';

// Stored on the device, because a sign-in link from an e-mail may restart the app. Stored securely, because an address
// may contain an invitation's token.
const STORAGE_KEY = 'oravine.return_target_v1';
const LIFETIME_MS = HOUR_MS;

/** The router's own parameters. An address contains them until the navigator of its page is mounted. */
const NAVIGATION_PARAMS = ['initial', 'path', 'pop', 'screen', 'state'];

/** With the router's parameters, the address would open a page that fails. */
function dropNavigationParams(address: string): string {
  const [path, ...query] = address.split('?');
  const params = new URLSearchParams(query.join('?'));
  for (const name of NAVIGATION_PARAMS) params.delete(name);
  return [path, params.toString()].filter(Boolean).join('?');
}

export async function rememberReturnTarget(address: string): Promise<void> {
  const href = dropNavigationParams(address);
  if (!isAppPath(href)) return;
  const record = JSON.stringify({ href, savedAt: Date.now() });
  await secureStorage.setItem(STORAGE_KEY, record).catch(() => undefined);
}

export function forgetReturnTarget(): Promise<void> {
  return secureStorage.removeItem(STORAGE_KEY);
}

export async function takeReturnTarget(): Promise<PlainHref | null> {
  try {
    const { href, savedAt } = readRecord(parseJson(await secureStorage.getItem(STORAGE_KEY)));
    if (href !== undefined) await forgetReturnTarget();
    return isAppPath(href) && isFiniteNumber(savedAt) && Date.now() - savedAt < LIFETIME_MS ? href : null;
  } catch {
    return null;
  }
}
