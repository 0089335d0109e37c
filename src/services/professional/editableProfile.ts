/*
 * Loads one active public entity that the signed-in member has claimed, so that it can be edited.
 * The member read supplies the client, the user id and the failure builder, and the row is mapped
 * to a domain object before it is returned.
 */
import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import { mapPublicEntityRow, type PublicEntity } from '@/domain/entities/publicEntity';

/** `key` is the profile's id, or its slug from a shared link. Slugs are unique only within a type. */
export async function fetchMyEditableProfile(
  entityType: string,
  key: string,
): Promise<BackendResult<PublicEntity | null>> {
  const read = await beginMemberRead({ feature: 'professional', action: 'fetchMyEditableProfile' });
  if (!read.ok) return read;

  const { client, userId, fail } = read.data;
  // Both matches apply together, so an unknown key, an inactive profile and one claimed by someone
  // else all give a successful null. A UUID key ignores `entityType`, while a key such as
  // "the-cellar" is looked up as a slug within that type.
  const { data, error } = await client
    .from('public_entities')
    .select(
      'id, entity_type, name, avatar_url, cover_url, bio, website_url, instagram_url, opportunity_status, looking_for, opportunity_types, opportunity_cities, opportunity_description',
    )
    .match({ claimed_by_user_id: userId, status: 'active' })
    .match(isUuid(key) ? { id: key } : { entity_type: entityType, slug: key })
    .maybeSingle();
  return error ? fail.fromDatabase(error) : createBackendSuccess(data && mapPublicEntityRow(data));
}
