import { readRecord } from '@/core/values/read';

/** The backend's word filter refuses a text as a failed check. */
export function isChatPolicyBlockedError(error: unknown): boolean {
  const { code, message } = readRecord(error);
  return code === '23514' && typeof message === 'string' && message.includes('blocked_by_policy');
}
