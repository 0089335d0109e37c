import { getSupabaseSafe } from '@/core/backend/client';

/** A profile that the member curates under, or null when they have none or it cannot be read. */
export async function fetchMyCuratorEntityId(userId: string | null): Promise<string | null> {
  const client = userId ? getSupabaseSafe() : null;
  if (!client || !userId) return null;
  const { data } = await client
    .from('public_entities')
    .select('id')
    .eq('claimed_by_user_id', userId)
    .in('entity_type', ['organization', 'person'])
    .limit(1)
    .maybeSingle();
  return data?.id ?? null;
}
