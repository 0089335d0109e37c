import { getSupabaseSafe } from '@/core/backend/client';
import { isUuid } from '@/core/text/uuid';
import { readRecord } from '@/core/values/read';
import { normalizeProfileUsername } from '@/domain/share/shareUrls';

export async function resolveUserIdByUsername(name: string | undefined): Promise<string | null> {
  const username = normalizeProfileUsername(name);
  const client = getSupabaseSafe();
  if (!username || !client) return null;

  const { data, error } = await client.rpc('get_public_user_profile_by_username', { p_username: username });
  if (error) throw error;
  const { found, userId } = readRecord(data);
  return found === true && isUuid(userId) ? userId : null;
}
