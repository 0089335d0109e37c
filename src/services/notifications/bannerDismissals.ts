import { readOwnedAsyncJson, writeOwnedAsyncJson } from '@/core/storage/ownedStorage';
import { HOUR_MS } from '@/core/time/durations';
import { isFiniteNumber, isRecord, type UnknownRecord } from '@/core/values/read';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

export type LiveBannerKind = 'go_live' | 'events_heating_up';

const DISMISSAL_MS = HOUR_MS;
const HEATING_UP_EVENT_COOLDOWN_MS = 6 * HOUR_MS;
const COOLDOWN_KEY = 'notifications_heating_up_cooldown';

const dismissalKey = (kind: LiveBannerKind) => `notifications_banner_dismissed_until_${kind}`;

export async function isBannerDismissed(kind: LiveBannerKind): Promise<boolean> {
  const until = Number(await keyValueStorage.getItem(dismissalKey(kind)).catch(() => null));
  return until > Date.now();
}

async function readCooldowns(): Promise<UnknownRecord> {
  const cooldowns = await readOwnedAsyncJson({
    key: COOLDOWN_KEY,
    fallback: {},
    isData: isRecord,
    feature: 'notifications',
    source: 'bannerDismissals.readCooldowns',
  });
  return Object.fromEntries(
    Object.entries(cooldowns).filter(([, until]) => isFiniteNumber(until) && until > Date.now()),
  );
}

export async function readRecentlyDismissedEventIds(): Promise<ReadonlySet<string>> {
  return new Set(Object.keys(await readCooldowns()));
}

export async function dismissBanner(kind: LiveBannerKind, eventIds: readonly string[] = []): Promise<void> {
  await keyValueStorage.setItem(dismissalKey(kind), String(Date.now() + DISMISSAL_MS));
  if (eventIds.length === 0) return;
  const until = Date.now() + HEATING_UP_EVENT_COOLDOWN_MS;
  const cooled = Object.fromEntries(eventIds.map((eventId) => [eventId, until]));
  await writeOwnedAsyncJson(COOLDOWN_KEY, { ...(await readCooldowns()), ...cooled });
}
