import { getSupabaseSafe } from '@/core/backend/client';
import { isUuid } from '@/core/text/uuid';

export type PublicProfessionalIdentity = {
  id: string;
  name: string;
  entityType: 'promoter' | 'organizer' | 'person';
  cityName: string | null;
  bio: string | null;
};

export type PublicProfessionalSnapshot = Record<
  'promoter' | 'organizer' | 'curator',
  PublicProfessionalIdentity | null
>;

const MAX_ENTITIES = 12;

export async function fetchPublicProfessionalSnapshot(
  userId: string,
): Promise<PublicProfessionalSnapshot | null> {
  const client = getSupabaseSafe();
  if (!client || !isUuid(userId)) return null;

  const { data: rows } = await client
    .from('public_entities')
    .select('id, entity_type, name, city_name, bio')
    .match({ claimed_by_user_id: userId, is_claimed: true, status: 'active' })
    .in('entity_type', ['promoter', 'organizer', 'person'])
    .limit(MAX_ENTITIES);
  if (!rows?.length) return null;

  const people = rows.filter((row) => row.entity_type === 'person').map(({ id }) => id);
  const { data: curators } =
    people.length > 0
      ? await client
          .from('entity_roles')
          .select('public_entity_id')
          .in('public_entity_id', people)
          .eq('role', 'curator')
      : { data: null };
  const curatorIds = new Set(curators?.map((row) => row.public_entity_id));

  const pick = (
    entityType: PublicProfessionalIdentity['entityType'],
    isMeant: (id: string) => boolean = () => true,
  ): PublicProfessionalIdentity | null => {
    const row = rows.find(({ id, entity_type: type }) => type === entityType && isMeant(id));
    return row ? { id: row.id, name: row.name, entityType, cityName: row.city_name, bio: row.bio } : null;
  };
  const snapshot = {
    promoter: pick('promoter'),
    organizer: pick('organizer'),
    curator: pick('person', (id) => curatorIds.has(id)),
  };
  return Object.values(snapshot).some(Boolean) ? snapshot : null;
}
