/*
 * Checks the text of a direct message before it is sent and returns either the trimmed text or the
 * reason for refusing it.
 */
import { trimToEmpty } from '@/core/text/trim';

/**
 * The hyphen is required: "test-42" matches, but "testing" doesn't.
 */
const TEST_PREFIX = /^(verify|debug|test|seed)-/i;
export const DM_MAX_BODY_LENGTH = 1000;

type DmBodyRefusal = 'empty' | 'blocked_debug' | 'too_long';

/** Whether the text looks like a message of an automated test. */
export function shouldHideDmMessageInProduction(body: string | null | undefined): boolean {
  return TEST_PREFIX.test(trimToEmpty(body));
}

export function validateDmMessageBody(
  body: string,
): { ok: true; body: string } | { ok: false; reason: DmBodyRefusal } {
  const text = body.trim();
  if (!text) return { ok: false, reason: 'empty' };
  if (shouldHideDmMessageInProduction(text)) return { ok: false, reason: 'blocked_debug' };
  // Counts UTF-16 units after trimming, so exactly 1000 pass and many emoji count as two.
  return text.length > DM_MAX_BODY_LENGTH ? { ok: false, reason: 'too_long' } : { ok: true, body: text };
}
