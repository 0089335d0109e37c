import { firstNonBlank } from '@/core/text/trim';
import { currentDate } from '@/core/time/clock';
import { isSameValue } from '@/core/values/edits';

import { resolveCreateCanvasMode } from './canvasModes';
import type { CreateDraft } from './createDraft';
import { buildInitialDraft } from './initialDraft';

/** A draft loaded from an event is kept with that event, also when only this device has it. */
export function isNewEventDraft({
  canvasMode,
  publishKind = 'event',
  editingLocalEventId,
}: CreateDraft): boolean {
  return (
    resolveCreateCanvasMode(canvasMode) === 'CREATE_NEW' && publishKind === 'event' && !editingLocalEventId
  );
}

/** A new event that was begun, and would be missed. */
export function hasResumableNewEventDraft(draft: CreateDraft | null | undefined): boolean {
  if (!draft || !isNewEventDraft(draft)) return false;
  const { title, description, mediaUrl, coverTemplateId, venueName } = draft;
  return firstNonBlank(title, description, mediaUrl, coverTemplateId, venueName) !== null;
}

/** Whether a stored event was changed in the editor, and not saved since. */
export function hasUnsavedEdits({ editedFrom, ...draft }: CreateDraft): boolean {
  return (
    editedFrom !== undefined &&
    !isSameValue({ ...draft, clientPublishId: '' }, { ...editedFrom, clientPublishId: '' })
  );
}

/**
 * Anything that was begun and would be missed: a new event, changes to a stored one, an update, or a capture that could
 * not be published.
 */
export function isDraftWorthKeeping(draft: CreateDraft): boolean {
  const { publishKind = 'event', description, mediaUrl } = draft;
  return publishKind === 'event'
    ? hasResumableNewEventDraft(draft) || hasUnsavedEdits(draft)
    : firstNonBlank(description, mediaUrl) !== null;
}

/** A draft of an earlier day or release, with what it lacks. One that holds nothing yet moves to today. */
export function bringDraftUpToDate(draft: CreateDraft, now = currentDate()): CreateDraft {
  const initial = buildInitialDraft(now);
  const isUntouched = isNewEventDraft(draft) && !hasResumableNewEventDraft(draft);
  const { date, startTime, endTime } = isUntouched && draft.date < initial.date ? initial : draft;
  const { editedFrom } = draft;
  return {
    ...initial,
    ...draft,
    ...(editedFrom && { editedFrom: bringDraftUpToDate(editedFrom, now) }),
    date,
    startTime,
    endTime,
  };
}
