import { isOneOf } from '@/core/values/read';

/** What the canvas works on: a new event, a saved draft, an event that was published, or a copy of one. */
export const CREATE_CANVAS_MODES = ['CREATE_NEW', 'EDIT_DRAFT', 'EDIT_PUBLISHED', 'DUPLICATE'] as const;
export type CreateCanvasMode = (typeof CREATE_CANVAS_MODES)[number];

export function isCreateCanvasMode(value: unknown): value is CreateCanvasMode {
  return isOneOf(value, CREATE_CANVAS_MODES);
}

export function resolveCreateCanvasMode(value: unknown): CreateCanvasMode {
  return isCreateCanvasMode(value) ? value : 'CREATE_NEW';
}

/** Publishing in such a mode changes an event that the backend already has. */
export function isExistingCreateCanvasMode(mode: CreateCanvasMode): boolean {
  return mode === 'EDIT_DRAFT' || mode === 'EDIT_PUBLISHED';
}

/** An event that was published is never a draft again. */
export function canSaveCreateDraft(mode: CreateCanvasMode): boolean {
  return mode !== 'EDIT_PUBLISHED';
}
