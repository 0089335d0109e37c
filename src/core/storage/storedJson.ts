import { keyValueStorage } from '@/platform/storage/keyValueStorage';

import { type ParseContext, safeJsonParse } from './safeJsonParse';

/** For a member's data, use `ownedStorage.ts` instead. */
export async function readStoredJson(key: string, context: ParseContext): Promise<unknown> {
  const text = await keyValueStorage.getItem(key).catch(() => null);
  return text ? safeJsonParse(text, null, context) : null;
}
