/*
 * Reads, requests and describes permission for push notifications. The feature flag of the
 * platform is checked before the permission is read or requested: while push is off, both answer
 * "denied" without asking the device. Statuses from the device are narrowed to three states, which
 * the label function turns into copy.
 */
import { featureFlags } from '@config/featureFlags';
import { PUSH_PERMISSION_COPY } from '@i18n/copy/permissions';

import { getPlatformName } from '@/platform/app/appInfo';
import { openAppSettings } from '@/platform/app/appSettings';
import {
  askForNotificationPermission,
  ensureAndroidPushChannel,
  readNotificationPermission,
} from '@/platform/notifications/pushNotifications';

export type PushPermissionState = 'granted' | 'denied' | 'undetermined';

function toPermissionState(status: string): PushPermissionState {
  // Any status other than these two counts as not asked yet, so an unfamiliar one never reads as a
  // refusal.
  return status === 'granted' || status === 'denied' ? status : 'undetermined';
}

export function isNativePushEnabled(platform: string = getPlatformName()): boolean {
  if (platform === 'android') return featureFlags.enableAndroidPush;
  return platform === 'ios' && featureFlags.enableIosPush;
}

export async function getPushPermissionState(): Promise<PushPermissionState> {
  return isNativePushEnabled() ? toPermissionState(await readNotificationPermission()) : 'denied';
}

export async function requestPushPermission(): Promise<PushPermissionState> {
  if (!isNativePushEnabled()) return 'denied';

  // Android shows its permission dialog only after the app has created a channel.
  await ensureAndroidPushChannel();
  return toPermissionState(await askForNotificationPermission());
}

export function openSystemNotificationSettings(): Promise<void> {
  return openAppSettings();
}

export function formatPushPermissionStatusLabel(state: PushPermissionState): string {
  if (state === 'granted') return PUSH_PERMISSION_COPY.statusEnabled;
  if (state === 'undetermined') return PUSH_PERMISSION_COPY.statusNotRequested;
  // Only "denied" gets here, which includes the case where push is switched off by its flag.
  return getPlatformName() === 'android'
    ? PUSH_PERMISSION_COPY.statusDisabledOnAndroid
    : PUSH_PERMISSION_COPY.statusDisabled;
}
