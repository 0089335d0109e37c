import { readRecord } from '@/core/values/read';

export const CHAT_POLICY_BLOCKED_MESSAGE = 'outcomes.blockedWords';

/** The backend's word filter refuses a text as a failed check. */
export function isChatPolicyBlockedError(error: unknown): boolean {
  const { code, message } = readRecord(error);
  return code === '23514' && typeof message === 'string' && message.includes('blocked_by_policy');
}
