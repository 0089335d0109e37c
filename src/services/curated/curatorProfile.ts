import { escapeLikePattern } from '@/core/backend/filters';
import { createClientMutationId } from '@/core/backend/mutationId';
import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess, mapBackendResult } from '@/core/backend/result';
import { trimToNull } from '@/core/text/trim';
import { NAME_REFUSALS } from '@/domain/profile/nameRefusals';
import { fetchAuthorizedProfessionalHomes } from '@/services/professional/professionalHomes';
import { callProfileProcedure } from '@/services/professional/profileProcedures';

export const CURATION_TOPICS = [
  'nightlife',
  'music',
  'sports',
  'food_drink',
  'arts_culture',
  'community',
] as const;
export type CurationTopic = (typeof CURATION_TOPICS)[number];

const REFUSALS = {
  not_authenticated: 'professional.refusals.signInToClaimProfile',
  entity_already_claimed: 'professional.refusals.profileClaimed',
  entity_type_not_claimable: 'professional.refusals.notACurator',
  entity_not_found: 'professional.refusals.profileNotFound',
  name_required: 'professional.refusals.curatorName',
  city_required: 'professional.refusals.curatorCity',
  topics_required: 'professional.refusals.curatorTopics',
  name_already_taken: 'professional.refusals.curatorExists',
  duplicate: 'professional.refusals.curatorExists',
  ...NAME_REFUSALS,
} as const;

export async function fetchMyCuratorEntityId(): Promise<BackendResult<string | null>> {
  return mapBackendResult(
    await fetchAuthorizedProfessionalHomes('curator'),
    (homes) => homes.find(({ role }) => role === 'curator')?.entityId ?? null,
  );
}

export async function findCuratorOrganizationByName(
  name: string,
): Promise<BackendResult<{ id: string; name: string } | null>> {
  const typed = trimToNull(name);
  if (!typed) return createBackendSuccess(null);
  const read = beginRead({ feature: 'curated', action: 'findCuratorOrganizationByName' });
  if (!read.ok) return read;
  const { client, fail } = read.data;
  const { data, error } = await client
    .from('public_entities')
    .select('id, name')
    .in('entity_type', ['organization', 'person'])
    .ilike('name', escapeLikePattern(typed))
    .limit(1)
    .maybeSingle();
  return error ? fail.fromDatabase(error) : createBackendSuccess(data);
}

/** Asks staff for ownership of a profile, which includes the right to curate. */
export function claimCuratorEntity(entityId: string): Promise<BackendResult<string>> {
  return callProfileProcedure({
    action: 'claimCuratorEntity',
    refusals: REFUSALS,
    fallback: 'professional.refusals.profileClaimFailed',
    call: (client) => client.rpc('claim_curator_entity', { p_entity_id: entityId }),
  });
}

/** A retry must pass the id of the first attempt. It then returns the same profile. */
export function createMyCuratorOrganization({
  id = createClientMutationId(),
  ...profile
}: {
  id?: string;
  name: string;
  cityName: string;
  topics: CurationTopic[];
  websiteUrl?: string;
}): Promise<BackendResult<string>> {
  return callProfileProcedure({
    action: 'createMyCuratorOrganization',
    refusals: REFUSALS,
    fallback: 'professional.refusals.curatorFailed',
    call: (client) =>
      client.rpc('create_my_curator_organization', {
        p_name: profile.name.trim(),
        p_city_name: profile.cityName.trim(),
        p_categories: profile.topics,
        p_website_url: trimToNull(profile.websiteUrl),
        p_entity_id: id,
      }),
  });
}
