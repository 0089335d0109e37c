import { trimToNull } from '@/core/text/trim';
import { uniqueBy } from '@/core/values/lists';

export const ORGANIZER_PROFILE_TYPES = ['organizer', 'promoter', 'organization'] as const;

export type PromoterEntity = {
  id: string;
  name: string;
  cityName: string | null;
  bio: string | null;
  isVerified: boolean;
};

export type OrganizerMembership = {
  id: string;
  organizerId: string;
  organizerName: string | null;
  role: string;
  status: string;
};

export type OrganizerPublicProfile = {
  entityId: string;
  entityType: (typeof ORGANIZER_PROFILE_TYPES)[number];
  name: string;
  isVerified: boolean;
  sourceName: string | null;
};

export type BridgedOrganizerMembership = {
  membership: OrganizerMembership;
  profile: OrganizerPublicProfile;
};

export type EntityIdentity = {
  kind: 'entity';
  key: string;
  label: string;
  entityId: string;
  entityType: string;
};

export function buildAvailableIdentities(
  promoter: Pick<PromoterEntity, 'id' | 'name'> | null,
  memberships: readonly { profile: Pick<OrganizerPublicProfile, 'entityId' | 'entityType' | 'name'> }[],
): EntityIdentity[] {
  const profiles = [
    ...(promoter ? [{ entityId: promoter.id, entityType: 'promoter', name: promoter.name }] : []),
    ...memberships.map(({ profile }) => profile),
  ];
  const identities = profiles.flatMap(({ entityId, entityType, name }): EntityIdentity[] => {
    const label = trimToNull(name);
    return entityId && label ? [{ kind: 'entity', key: entityId, label, entityId, entityType }] : [];
  });
  return uniqueBy(identities, ({ key }) => key);
}
