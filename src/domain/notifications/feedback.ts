import { clipText, collapseWhitespace } from '@/core/text/trim';
import { readString } from '@/core/values/read';

export const FEEDBACK_MAX_LENGTH = 2000;

// oxlint-disable-next-line no-control-regex -- The pattern finds control characters.
const CONTROL_CHARACTERS = /[\u0000-\u0008\u000B\u000C\u000E-\u001F\u007F-\u009F]/g;

export function sanitizeFeedbackInput(input: unknown): string {
  const text = collapseWhitespace((readString(input) ?? '').replace(CONTROL_CHARACTERS, ''));
  return clipText(text, FEEDBACK_MAX_LENGTH).trim();
}
