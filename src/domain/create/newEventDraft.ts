import { firstNonBlank } from '@/core/text/trim';
import { currentDate } from '@/core/time/clock';
import { isSameValue } from '@/core/values/edits';

import { resolveCreateCanvasMode } from './canvasModes';
import type { CreateDraft } from './createDraft';
import { buildInitialDraft } from './initialDraft';

/** A draft that was loaded from an event isn't new, even if that event exists only on this device. */
export function isNewEventDraft({
  canvasMode,
  publishKind = 'event',
  editingLocalEventId,
}: CreateDraft): boolean {
  return (
    resolveCreateCanvasMode(canvasMode) === 'CREATE_NEW' && publishKind === 'event' && !editingLocalEventId
  );
}

export function hasResumableNewEventDraft(draft: CreateDraft | null | undefined): boolean {
  if (!draft || !isNewEventDraft(draft)) return false;
  const { title, description, mediaUrl, coverTemplateId, venueName } = draft;
  return firstNonBlank(title, description, mediaUrl, coverTemplateId, venueName) !== null;
}

export function hasUnsavedEdits({ editedFrom, ...draft }: CreateDraft): boolean {
  return (
    editedFrom !== undefined &&
    !isSameValue({ ...draft, clientPublishId: '' }, { ...editedFrom, clientPublishId: '' })
  );
}

export function isDraftWorthKeeping(draft: CreateDraft): boolean {
  const { publishKind = 'event', description, mediaUrl } = draft;
  return publishKind === 'event'
    ? hasResumableNewEventDraft(draft) || hasUnsavedEdits(draft)
    : firstNonBlank(description, mediaUrl) !== null;
}

/**
 * Adds the fields that a draft from an earlier release may lack. An untouched draft from an earlier day gets the date
 * and times of a new draft.
 */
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
