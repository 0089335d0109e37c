import { isDevBuild } from '@config/settings';

import { containsAny } from '../text/words';
import { type FeatureLogEvent, projectSafeReleaseFeatureEvent } from './releaseProjection';

export type { FeatureLogEvent };

const ROUTINELY_REFUSED = ['user_notifications', 'user_roles', 'watch_events', 'watch_event_update'];

/** Refusals that the app expects and recovers from. */
export function isExpectedRefusalText(lowerCaseText: string): boolean {
  return (
    (lowerCaseText.includes('row-level security') && lowerCaseText.includes('user_notifications')) ||
    (lowerCaseText.includes('permission denied') && lowerCaseText.includes('user_roles'))
  );
}

function isPermissionNoise({ event, data }: FeatureLogEvent): boolean {
  const text = event.toLowerCase();
  return (data?.code === 'RLS_DENIED' && containsAny(text, ROUTINELY_REFUSED)) || isExpectedRefusalText(text);
}

export function logFeatureEvent(entry: FeatureLogEvent): void {
  if (isPermissionNoise(entry)) return;

  const { prefix, data } = isDevBuild
    ? { prefix: `[${entry.feature}] ${entry.event}`, data: entry.data }
    : projectSafeReleaseFeatureEvent(entry);
  const channel = entry.level === 'warn' || entry.level === 'error' ? 'warn' : 'log';
  console[channel](prefix, data ?? '');
}
