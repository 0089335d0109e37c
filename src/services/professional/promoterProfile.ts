import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { trimToNull } from '@/core/text/trim';
import type { PromoterEntity } from '@/domain/professional/professionalIdentities';
import { NAME_REFUSALS } from '@/domain/profile/nameRefusals';

import { callProfileProcedure } from './profileProcedures';

/** Marks profiles that promoters created themselves. */
const SELF_SERVE_SOURCE = 'self_serve_promoter_claim';

export async function fetchMyPromoterEntity(): Promise<BackendResult<PromoterEntity | null>> {
  const read = await beginMemberRead({ feature: 'professional', action: 'fetchMyPromoterEntity' });
  if (!read.ok) return read;

  const { client, userId, fail } = read.data;
  const { data, error } = await client
    .from('public_entities')
    .select('id, name, city_name, bio, is_verified')
    .match({ entity_type: 'promoter', claimed_by_user_id: userId, source_name: SELF_SERVE_SOURCE })
    .maybeSingle();
  if (error) return fail.fromDatabase(error);
  return createBackendSuccess(
    data && {
      id: data.id,
      name: data.name,
      cityName: data.city_name,
      bio: data.bio,
      isVerified: data.is_verified,
    },
  );
}

/** Creates the profile, or returns the existing one. The member needs permission from staff. */
export function claimMyPromoterEntity(profile: {
  displayName: string;
  cityName?: string;
  bio?: string;
}): Promise<BackendResult<string>> {
  return callProfileProcedure({
    action: 'claimMyPromoterEntity',
    refusals: {
      not_authenticated: 'professional.refusals.signInToPromote',
      display_name_required: 'professional.refusals.promoterName',
      not_entitled: 'professional.refusals.pilotOnly',
      entity_not_active: 'professional.refusals.promoterNotActive',
      name_already_taken: 'professional.refusals.promoterNameTaken',
      ...NAME_REFUSALS,
    },
    fallback: 'professional.refusals.promoterFailed',
    call: (client) =>
      client.rpc('claim_my_promoter_entity', {
        p_display_name: profile.displayName.trim(),
        p_city_name: trimToNull(profile.cityName),
        p_bio: trimToNull(profile.bio),
      }),
  });
}
