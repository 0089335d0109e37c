import { isOneOf } from '@/core/values/read';

export const CREATE_CANVAS_MODES = ['CREATE_NEW', 'EDIT_DRAFT', 'EDIT_PUBLISHED', 'DUPLICATE'] as const;
export type CreateCanvasMode = (typeof CREATE_CANVAS_MODES)[number];

export function isCreateCanvasMode(value: unknown): value is CreateCanvasMode {
  return isOneOf(value, CREATE_CANVAS_MODES);
}

export function resolveCreateCanvasMode(value: unknown): CreateCanvasMode {
  return isCreateCanvasMode(value) ? value : 'CREATE_NEW';
}

/** In these modes, the backend already has the event. So the event is updated, and not created. */
export function isExistingCreateCanvasMode(mode: CreateCanvasMode): boolean {
  return mode === 'EDIT_DRAFT' || mode === 'EDIT_PUBLISHED';
}

/** A published event can't become a draft again. */
export function canSaveCreateDraft(mode: CreateCanvasMode): boolean {
  return mode !== 'EDIT_PUBLISHED';
}
