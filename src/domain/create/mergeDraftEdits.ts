/*
 * Carries a member's edits onto a newer copy of a stored event with a three-way merge. The stored
 * draft is the latest version, the shown draft is what the member started from, and the edited
 * draft is what they have now. What differs between the last two counts as an edit. The draft
 * built from the event then becomes the starting point for the next merge.
 */
import { isSameValue, type MergeEdits, mergeEdits, mergeListEdits } from '@/core/values/edits';

import type { CreateCanvasMode } from './canvasModes';
import { type CreateCoHostPerson, MAX_CREATE_EVENT_COHOSTS } from './coHosts';
import type { CreateDraft } from './createDraft';
import { buildDraftFromEvent } from './draftFromEvent';
import type { ManagedEvent } from './managedEvent';

/** Fields that are replaced together, since half of one place and half of another make no sense. */
const GROUPS: Exclude<keyof CreateDraft, 'editedFrom'>[][] = [
  ['date', 'startTime', 'endTime'],
  [
    'venueName',
    'neighborhood',
    'city',
    'cityKey',
    'timeZone',
    'watchPlaceId',
    'venueAddress',
    'venueLat',
    'venueLng',
    'venueProviderId',
  ],
  [
    'category',
    'eventSubtype',
    'whatAreYouWatching',
    'matchId',
    'worldCupCreateActionId',
    'worldCupTeamCode',
    'explicitWorldCupContext',
  ],
  [
    'mediaUrl',
    'mediaType',
    'coverSource',
    'coverTemplateId',
    'coverTemplateVersion',
    'coverPosterUrl',
    'coverProviderAssetId',
    'coverAttribution',
  ],
];

/**
 * Matches people by user id, or by display name if they have no user id, so two such people with
 * the same name count as one.
 */
const mergeCoHosts: MergeEdits<CreateCoHostPerson[] | undefined> = (stored, shown, edited) => {
  const [held, before, after] = [stored, shown, edited].map((people = []) =>
    people.map((person) => ({ id: person.userId || person.displayName, person })),
  );
  const merged = mergeListEdits(held ?? [], before ?? [], after ?? []);
  // The limit is applied after the merge, because two lists that each fit can exceed it together.
  // People past the limit are dropped from the end.
  return merged.map(({ person }) => person).slice(0, MAX_CREATE_EVENT_COHOSTS);
};

/** Applies the member's edits to the latest version of the stored event. */
export function mergeDraftEdits(
  stored: CreateDraft,
  shown: CreateDraft,
  { editedFrom: _shown, ...edited }: CreateDraft,
): CreateDraft {
  const { canvasMode, editingLocalEventId, clientPublishId } = edited;
  const merged = mergeEdits<CreateDraft>(stored, shown, edited, { coHostPeople: mergeCoHosts });
  // One changed field marks its whole group. If the member changes just endTime, then date and
  // startTime also come from the edited draft, even if the stored ones have moved since.
  const changed = GROUPS.filter(
    (fields) => !fields.every((field) => isSameValue(shown[field], edited[field])),
  );
  // Cleared fields stay in this object as undefined, so the spread below also erases their merged
  // values.
  const groups = Object.fromEntries(changed.flat().map((field) => [field, edited[field]]));
  return { ...merged, ...groups, canvasMode, editingLocalEventId, clientPublishId };
}

export function buildDraftFromEdits(
  event: ManagedEvent,
  mode: CreateCanvasMode,
  edited: CreateDraft,
): CreateDraft {
  const stored = buildDraftFromEvent(event, mode);
  const { canvasMode, editingLocalEventId } = stored;
  // Without editedFrom, the edited draft is compared with itself, so no group counts as changed.
  const merged = mergeDraftEdits(stored, edited.editedFrom ?? edited, edited);
  // mergeDraftEdits keeps the canvas mode and local event id of the edited draft. Here they must
  // match the event that was just loaded, so they are set again from the stored draft.
  return { ...merged, canvasMode, editingLocalEventId, editedFrom: stored };
}
