import { keyValueStorage } from '@/platform/storage/keyValueStorage';

import { type ParseContext, safeJsonParse } from './safeJsonParse';

/** The JSON under a key; null when it is absent, unreadable or corrupt. A member's data belongs in owned storage. */
export async function readStoredJson(key: string, context: ParseContext): Promise<unknown> {
  const text = await keyValueStorage.getItem(key).catch(() => null);
  return text ? safeJsonParse(text, null, context) : null;
}
