import { createQueue } from '@/core/async/queue';
import { captureAccount } from '@/core/session/account';
import { readOwnedAsyncJson, writeOwnedAsyncJson } from '@/core/storage/ownedStorage';
import { captureError } from '@/core/telemetry/captureError';
import { DAY_MS } from '@/core/time/durations';
import { isFiniteNumber, isRecord, readString } from '@/core/values/read';
import type { NotificationItem } from '@/domain/notifications/notificationItem';
import { isNotificationQuietHoursActive } from '@/domain/notifications/notificationSettings';
import { readIntelligenceNotificationKey } from '@/domain/notifications/suggestions';
import { showLocalNotification } from '@/platform/notifications/pushNotifications';
import { getPushPermissionState, isNativePushEnabled } from '@/services/notifications/pushPermission';

import { useNotificationIntelligenceStore } from './useNotificationIntelligenceStore';
import { useNotificationSettingsStore } from './useNotificationSettingsStore';

const QUEUE_STORAGE_KEY = 'oravine:notification_intelligence_push_queue:v1';
const QUEUE_LENGTH = 20;

/** When each waiting push was queued, by the suggestion's key. */
type WaitingPushes = Record<string, number>;

const inTurn = createQueue();

const isWaitingPushes = (data: unknown): data is WaitingPushes =>
  isRecord(data) && Object.values(data).every(isFiniteNumber);

function isIntelligencePushAllowed({ metadata }: NotificationItem): boolean {
  const { settings } = useNotificationSettingsStore.getState();
  const isHoliday = metadata?.intelligence_category === 'holiday_suggestion';
  return (
    settings.pushNotifications &&
    (isHoliday ? settings.holidayAlerts : settings.promotionalAlerts) &&
    !isNotificationQuietHoursActive(settings)
  );
}

/** Returns false if the push should be retried. A push that may already have been shown is never sent again. */
async function push(item: NotificationItem, key: string, isCurrent: () => boolean): Promise<boolean> {
  const isWanted = () => isCurrent() && isIntelligencePushAllowed(item);
  if (!isWanted()) return true;
  const permission = await getPushPermissionState().catch(() => null);
  if (permission === null) return !isWanted();
  if (permission !== 'granted' || !isWanted()) return true;
  if (!useNotificationIntelligenceStore.getState().reservePush(key)) return true;

  const deepLink = readString(item.metadata?.deep_link);
  await showLocalNotification({
    title: item.title,
    body: item.body,
    data: deepLink ? { deepLink } : {},
  }).catch((error: unknown) => captureError(error, { feature: 'notifications', action: 'push_suggestion' }));
  return true;
}

export async function deliverIntelligencePushes(
  fresh: readonly NotificationItem[],
  eligible: readonly NotificationItem[],
): Promise<void> {
  const { isCurrent } = captureAccount();
  if (!isNativePushEnabled()) return;
  const delivery = inTurn(async () => {
    const now = Date.now();
    const queued = await readOwnedAsyncJson<WaitingPushes>({
      key: QUEUE_STORAGE_KEY,
      fallback: {},
      isData: isWaitingPushes,
      feature: 'notifications',
      source: 'suggestionPushes.read',
    });
    const waiting = eligible.filter((item) => {
      const age = now - (queued[readIntelligenceNotificationKey(item) ?? ''] ?? -Infinity);
      return age >= 0 && age <= DAY_MS;
    });

    const left: WaitingPushes = {};
    for (const item of new Set([...waiting, ...fresh])) {
      const key = readIntelligenceNotificationKey(item);
      if (key && !(await push(item, key, isCurrent)) && Object.keys(left).length < QUEUE_LENGTH)
        left[key] = queued[key] ?? now;
    }
    if (isCurrent() && Object.keys({ ...queued, ...left }).length > 0)
      await writeOwnedAsyncJson(QUEUE_STORAGE_KEY, left);
  });
  await delivery.catch((error: unknown) =>
    captureError(error, { feature: 'notifications', action: 'deliver_suggestions' }),
  );
}
