/*
 * Finds an event's organizer in its name field, then its tags, then its source name. Each
 * candidate passes the same filter, which turns blank labels and ingestion sources into null so
 * that the next one is tried.
 */
import { slugify } from '@/core/text/slug';
import { trimToNull } from '@/core/text/trim';

import { isIngestionSourceDisplayName } from './ingestionSources';

export interface OrganizedEvent {
  organizerId?: string | null;
  organizerName?: string | null;
  sourceName?: string | null;
  tags?: readonly string[];
}

const ORGANIZER_TAG = /^(organizer|promoter):/i;

export function normalizeOrganizerSuggestionLabel(label: string | null | undefined): string | null {
  return isIngestionSourceDisplayName(label) ? null : trimToNull(label);
}

/**
 * Only the first tag with the prefix is read. If its label is rejected, later tags aren't tried.
 */
function readFirstTag(tags: readonly string[] | undefined, prefix: RegExp): string | null {
  return normalizeOrganizerSuggestionLabel(tags?.find((tag) => prefix.test(tag))?.replace(prefix, ''));
}

export function resolveEventOrganizerLabel(event: OrganizedEvent): string | null {
  return (
    normalizeOrganizerSuggestionLabel(event.organizerName) ??
    readFirstTag(event.tags, ORGANIZER_TAG) ??
    normalizeOrganizerSuggestionLabel(event.sourceName)
  );
}

/** Follows of organizers may be stored under this key, so its format must not change. */
export function slugOrganizerKey(label: string): string {
  return slugify(label);
}
