import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { trimToNull } from '@/core/text/trim';
import { uniqueBy } from '@/core/values/lists';
import {
  isVisibleProfessionalSource,
  type ProfessionalHome,
  type ProfessionalRole,
  PROMOTER_ORGANIZER_BETA_FLAG,
} from '@/domain/professional/professionalHomes';

import { fetchBridgedOrganizerMemberships } from './organizerMemberships';
import { fetchMyPromoterEntity } from './promoterProfile';

const label = (action: string) => ({ feature: 'professional', action });

async function fetchOwnedActiveCurators(): Promise<BackendResult<ProfessionalHome[]>> {
  const read = await beginMemberRead(label('fetchOwnedActiveCurators'));
  if (!read.ok) return read;

  const { client, userId, fail } = read.data;
  const { data, error } = await client
    .from('public_entities')
    .select('id, name, source_name, roles:entity_roles!inner(role)')
    .match({ claimed_by_user_id: userId, status: 'active', 'roles.role': 'curator' })
    .in('entity_type', ['organization', 'person'])
    .order('created_at');
  if (error) return fail.fromDatabase(error);
  return createBackendSuccess(
    data
      .filter((row) => isVisibleProfessionalSource(row.source_name))
      .map((row) => ({ role: 'curator', entityId: row.id, label: row.name })),
  );
}

export async function hasPilotEntitlement(flagKey: string): Promise<BackendResult<boolean>> {
  const read = await beginMemberRead(label('hasPilotEntitlement'));
  if (!read.ok) return read;

  const { client, userId, fail } = read.data;
  const { data, error } = await client
    .from('pilot_entitlements')
    .select('flag_key')
    .match({ user_id: userId, flag_key: flagKey })
    .maybeSingle();
  return error ? fail.fromDatabase(error) : createBackendSuccess(data !== null);
}

async function fetchEntitledHomes(role: ProfessionalRole | null): Promise<BackendResult<ProfessionalHome[]>> {
  const entitled = await hasPilotEntitlement(PROMOTER_ORGANIZER_BETA_FLAG);
  if (!entitled.ok) return entitled;
  if (!entitled.data) return createBackendSuccess([]);

  const [promoter, own] = await Promise.all([fetchMyPromoterEntity(), fetchBridgedOrganizerMemberships()]);
  if (!promoter.ok && (role === 'promoter' || !own.ok)) return promoter;
  if (!own.ok && role === 'organizer') return own;

  const homes: ProfessionalHome[] = [];
  const promoterName = promoter.ok && promoter.data && trimToNull(promoter.data.name);
  if (promoter.ok && promoter.data && promoterName)
    homes.push({
      role: 'promoter',
      entityId: promoter.data.id,
      entityType: 'promoter',
      label: promoterName,
    });
  for (const { membership, profile } of own.ok ? own.data.bridged : []) {
    const name = trimToNull(profile.name);
    if (
      name &&
      ['owner', 'manager'].includes(membership.role) &&
      isVisibleProfessionalSource(profile.sourceName)
    )
      homes.push({
        role: 'organizer',
        entityId: profile.entityId,
        entityType: profile.entityType,
        label: name,
      });
  }
  return createBackendSuccess(homes);
}

/**
 * With a role, fails only if the profiles for that role can't be loaded. Without a role, fails only if no profiles can
 * be loaded.
 */
export async function fetchAuthorizedProfessionalHomes(
  role: ProfessionalRole | null = null,
): Promise<BackendResult<ProfessionalHome[]>> {
  const [curators, entitled] = await Promise.all([fetchOwnedActiveCurators(), fetchEntitledHomes(role)]);
  if (!curators.ok && (role === 'curator' || !entitled.ok)) return curators;
  if (!entitled.ok && role && role !== 'curator') return entitled;
  const homes = [...(curators.ok ? curators.data : []), ...(entitled.ok ? entitled.data : [])];
  return createBackendSuccess(uniqueBy(homes, (home) => `${home.role}:${home.entityId}`));
}
