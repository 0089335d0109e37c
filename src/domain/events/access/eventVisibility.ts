/*
 * Reduces the ways an event can state its visibility to public, unlisted or private. For a row,
 * the tags are read first, then the text columns and finally the private flags. If none of them
 * restricts the event, it is public.
 */
import { readArray } from '@/core/values/read';

import type { WatchEventRow } from '../watchEventRow';

export const EVENT_VISIBILITIES = ['public', 'unlisted', 'private'] as const;
export type EventVisibility = (typeof EVENT_VISIBILITIES)[number];

export function normalizeCreateEventVisibility(value: unknown): EventVisibility {
  return value === 'private' || value === 'unlisted' ? value : 'public';
}

export function visibilityFromAudienceTags(audienceTags: unknown): EventVisibility | undefined {
  const tags = readArray(audienceTags);
  // If both tags are present, the stricter one wins.
  if (tags.includes('private')) return 'private';
  return tags.includes('unlisted') ? 'unlisted' : undefined;
}

/** Reads `alternative` if `value` isn't a text. */
export function readRowWord(value: unknown, alternative?: unknown): string | undefined {
  const text = typeof value === 'string' ? value : alternative;
  return typeof text === 'string' ? text.toLowerCase() : undefined;
}

export function pickCreateVisibilityFromRow(row: WatchEventRow): EventVisibility {
  const tagged = visibilityFromAudienceTags(row.audience_tags);
  if (tagged) return tagged;

  const visibility = readRowWord(row.visibility, row.content_visibility);
  if (visibility === 'private') return 'private';
  if (visibility === 'unlisted' || visibility === 'event_only') return 'unlisted';
  // The flags are also read when the text says `public`, so `visibility: 'public'` with
  // `is_private: true` gives `private`.
  return row.is_private === true || row.private === true ? 'private' : 'public';
}
