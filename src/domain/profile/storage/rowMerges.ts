/*
 * Merges a new row into an existing one so that empty values don't erase stored ones, unless
 * allowEmptyOverwrite is set. Without an existing row, the new row is returned as it is.
 */
import { trimToNull } from '@/core/text/trim';

import { pickPersistedDisplayName, pickPersistedUsername } from '../displayNames';
import type { FanPassportRowWrite, ProfilesRowWrite } from './profileRows';

type RowMerge<Row> = { next: Row; existing: Partial<Row> | null; allowEmptyOverwrite?: boolean };

const PROFILE_TEXT_COLUMNS = [
  'bio',
  'pronouns',
  'website_url',
  'instagram_handle',
  'home_city',
  'selected_city',
] as const;
const PASSPORT_LIST_COLUMNS = [
  'interest_cluster_ids',
  'interest_clusters',
  'followed_tribes',
  'languages',
  'culture_tags',
  'vibe_tags',
  'world_cup_teams',
] as const;

export function mergeProfilesRowForSave({
  next,
  existing,
  allowEmptyOverwrite,
}: RowMerge<ProfilesRowWrite>): ProfilesRowWrite {
  if (!existing) return next;

  const row = {
    ...next,
    display_name: pickPersistedDisplayName({
      candidate: next.display_name,
      existing: existing.display_name,
      allowEmptyOverwrite,
    }),
    username: pickPersistedUsername({
      candidate: next.username,
      existing: existing.username,
      allowEmptyOverwrite,
    }),
  };
  if (allowEmptyOverwrite) return row;

  // Blank text gives way to the stored value: a bio of spaces over "Football fan" keeps "Football
  // fan".
  for (const column of PROFILE_TEXT_COLUMNS) row[column] = trimToNull(next[column]) ?? existing[column];
  return row;
}

export function mergeFanPassportRowForSave({
  next,
  existing,
  allowEmptyOverwrite,
}: RowMerge<FanPassportRowWrite>): FanPassportRowWrite {
  if (!existing || allowEmptyOverwrite) return next;

  const row = { ...next };
  for (const column of PASSPORT_LIST_COLUMNS) {
    // Null, undefined and an empty list all count as empty. Columns outside the list, such as
    // up_for_random, are taken from the new row.
    if (!next[column]?.length) row[column] = existing[column];
  }
  // The primary language follows the language list, so a list that was kept also keeps its own
  // primary language.
  if (!next.languages?.length) row.primary_language = existing.primary_language;
  return row;
}
