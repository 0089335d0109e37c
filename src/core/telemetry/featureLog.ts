/*
 * Prints feature events on the console, except for permission refusals that are expected.
 * Development builds show the event and its data in full, while release builds print only what
 * projectSafeReleaseFeatureEvent lets through.
 */
import { isDevBuild } from '@config/settings';

import { containsAny } from '../text/words';
import { type FeatureLogEvent, projectSafeReleaseFeatureEvent } from './releaseProjection';

export type { FeatureLogEvent };

/**
 * Errors also go to console.warn, so nothing here calls console.error.
 */
const CHANNELS = { debug: 'debug', info: 'log', warn: 'warn', error: 'warn' } as const;

const ROUTINELY_REFUSED = ['user_notifications', 'user_roles', 'watch_events', 'watch_event_update'];

export function isExpectedRefusalText(lowerCaseText: string): boolean {
  return (
    (lowerCaseText.includes('row-level security') && lowerCaseText.includes('user_notifications')) ||
    (lowerCaseText.includes('permission denied') && lowerCaseText.includes('user_roles'))
  );
}

function isPermissionNoise({ event, data }: FeatureLogEvent): boolean {
  const text = event.toLowerCase();
  // A name from the list is enough only together with RLS_DENIED; the full refusal texts need no
  // code.
  return (data?.code === 'RLS_DENIED' && containsAny(text, ROUTINELY_REFUSED)) || isExpectedRefusalText(text);
}

export function logFeatureEvent(entry: FeatureLogEvent): void {
  if (isPermissionNoise(entry)) return;

  const { prefix, data } = isDevBuild
    ? { prefix: `[${entry.feature}] ${entry.event}`, data: entry.data }
    : projectSafeReleaseFeatureEvent(entry);
  console[CHANNELS[entry.level ?? 'info']](prefix, data ?? '');
}
