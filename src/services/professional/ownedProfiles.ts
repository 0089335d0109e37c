/*
 * Lists the active profiles that the signed-in member has claimed, sorted by name. Each row is
 * checked for a known entity type and a visible source, then reduced to the few fields of
 * `OwnedProfile`.
 */
import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { asPublicEntityType, type PublicEntityType } from '@/domain/entities/publicEntity';
import { isVisibleProfessionalSource } from '@/domain/professional/professionalHomes';

export type OwnedProfile = {
  entityId: string;
  entityType: PublicEntityType;
  name: string;
  cityName: string | null;
  isVerified: boolean;
  isCurator: boolean;
};

export async function fetchMyOwnedProfiles(): Promise<BackendResult<OwnedProfile[]>> {
  const read = await beginMemberRead({ feature: 'professional', action: 'fetchMyOwnedProfiles' });
  if (!read.ok) return read;

  const { client, userId, fail } = read.data;
  const { data, error } = await client
    .from('public_entities')
    .select('id, name, entity_type, city_name, is_verified, source_name, roles:entity_roles(role)')
    .match({ claimed_by_user_id: userId, status: 'active' })
    .order('name');
  if (error) return fail.fromDatabase(error);
  return createBackendSuccess(
    data.flatMap((row): OwnedProfile[] => {
      // The database gives the type as a plain value, which has to be narrowed to the union. A row
      // that fails either check is left out without an error, so one unknown type doesn't cost the
      // member the rest of the list.
      const entityType = asPublicEntityType(row.entity_type);
      if (!entityType || !isVisibleProfessionalSource(row.source_name)) return [];
      // One 'curator' role among the joined rows is enough for `isCurator`, and a profile without
      // roles gets false.
      return [
        {
          entityId: row.id,
          entityType,
          name: row.name,
          cityName: row.city_name,
          isVerified: row.is_verified,
          isCurator: row.roles.some(({ role }) => role === 'curator'),
        },
      ];
    }),
  );
}
