/*
 * Judges whether an event title can be shown and picks the name of the person who acted. An unfit
 * title or a null name makes the grounding code drop the line.
 */
import { trimToNull } from '@/core/text/trim';
import type { UnknownRecord } from '@/core/values/read';
import { classifyDiscoveryEvent } from '@/domain/events/categories/eventClassification';
import {
  hasMeaningfulProfileDisplayName,
  hasMeaningfulProfileUsername,
  isGenericBrandDisplayName,
} from '@/domain/profile/displayNames';

import { listActorNames } from './activityRow';

export type ActorProfile = { displayName?: string; username?: string; avatarUrl?: string };

/** Matches a route that was stored as a title, and text that lost its encoding. */
const GARBLED_TITLE = /\[id\]|\[sessionid\]|^event\/|\/schedule|\?\?/i;

export function isBrokenEventTitle(text: string | null | undefined): boolean {
  const title = trimToNull(text);
  // Two question marks in a row are enough to refuse a title, as in `Caf??? night`.
  return !title || GARBLED_TITLE.test(title) || classifyDiscoveryEvent({ title }) === 'ticket_offer';
}

export function resolveRsvpActorLabel({
  metadata = {},
  profile = {},
}: {
  metadata?: UnknownRecord;
  profile?: ActorProfile;
}): string | null {
  // The profile's display name comes first, then its username, then the names in the metadata,
  // where generic brand names are passed over.
  if (hasMeaningfulProfileDisplayName(profile.displayName)) return trimToNull(profile.displayName);

  const username = trimToNull(profile.username?.trim().replace(/^@/, ''));
  if (hasMeaningfulProfileUsername(username)) return username;
  return (
    listActorNames(metadata)
      .map(trimToNull)
      .find((name) => name !== null && !isGenericBrandDisplayName(name)) ?? null
  );
}
