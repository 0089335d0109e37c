/*
 * Handles notifications about app updates: the text of their button, whether a route leads to the
 * matchday release, and which older notices to drop. The functions only read metadata and can be
 * called in any order.
 */
import { trimToNull } from '@/core/text/trim';

import type { NotificationItem, NotificationMetadata } from './notificationItem';
import { readNotificationKey } from './notificationMetadata';

export type AppReleasePlatform = 'ios' | 'android' | 'web' | 'all';

export function resolveDefaultAppUpdateCtaLabel(platform: AppReleasePlatform = 'android'): string {
  return platform === 'web' ? 'Refresh app' : 'View what’s new';
}

export function resolveAppUpdateCtaLabel(
  metadata: NotificationMetadata | undefined,
  platform?: AppReleasePlatform,
): string {
  // A label from the metadata wins; the platform matters only if it is missing or blank.
  return trimToNull(metadata?.cta_label) ?? resolveDefaultAppUpdateCtaLabel(platform);
}

export function isMatchdayReleaseRoute(route: string | null | undefined): boolean {
  return route?.toLowerCase().includes('world-cup') ?? false;
}

function isLegacyNotice({ type, metadata }: NotificationItem): boolean {
  // A missing key becomes an empty string, which matches neither pattern below, so such a notice
  // is kept.
  const key = readNotificationKey(metadata) ?? '';
  return (
    type === 'app_update' &&
    typeof metadata?.release_id !== 'string' &&
    (key.endsWith(':user') || /^app_update:build-\d/i.test(key))
  );
}

export function filterLegacyAppUpdateNotifications(items: NotificationItem[]): NotificationItem[] {
  // Older notices go only if a notice that names its release is present. Otherwise the list is
  // returned unchanged, so the member doesn't lose the only news of an update.
  const namesRelease = items.some(
    ({ type, metadata }) => type === 'app_update' && typeof metadata?.release_id === 'string',
  );
  return namesRelease ? items.filter((item) => !isLegacyNotice(item)) : items;
}
