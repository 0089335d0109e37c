import { readRecord } from '@/core/values/read';

export const CHAT_POLICY_BLOCKED_MESSAGE = 'outcomes.blockedWords';

/** One message can't push all others off the screen. */
export const MAX_MESSAGE_LINES = 100;

/** The backend's word filter reports a rejected text as a failed check constraint. */
export function isChatPolicyBlockedError(error: unknown): boolean {
  const { code, message } = readRecord(error);
  return code === '23514' && typeof message === 'string' && message.includes('blocked_by_policy');
}
