import { t } from '@i18n/i18n';

import { readRecord, readString, readStringList } from '@/core/values/read';

export type VenuePromoGrant = 'admin' | 'venue_owner' | 'partner' | 'approved_promoter';

export type VenuePromoAccess = {
  allowed: boolean;
  grant: VenuePromoGrant | null;
  isAuthenticated: boolean;
  hasPendingRequest?: boolean;
};

type VenuePromoRoles = {
  isAuthenticated: boolean;
  profileRole?: string | null;
  platformRoles: readonly string[];
  venueMembershipRoles: readonly string[];
  ownsWatchPlace: boolean;
};

export function resolveVenuePromoAccess(roles: VenuePromoRoles): {
  allowed: boolean;
  grant: VenuePromoGrant | null;
} {
  const fold = (role: string) => role.trim().toLowerCase();
  const platform = new Set(roles.platformRoles.map(fold));
  const venue = new Set(roles.venueMembershipRoles.map(fold));

  let grant: VenuePromoGrant | null = null;
  if (fold(roles.profileRole ?? '') === 'admin' || platform.has('admin')) grant = 'admin';
  else if (platform.has('venue_owner') || venue.has('owner') || venue.has('manager') || roles.ownsWatchPlace)
    grant = 'venue_owner';
  else if (platform.has('promoter')) grant = 'partner';
  else if (venue.has('promoter')) grant = 'approved_promoter';

  return roles.isAuthenticated && grant ? { allowed: true, grant } : { allowed: false, grant: null };
}

export function mapVenuePromoAccessStatusRpc(status: unknown): VenuePromoAccess {
  const record = readRecord(status);
  if (!record.is_authenticated) return { allowed: false, grant: null, isAuthenticated: false };

  const { allowed, grant } = resolveVenuePromoAccess({
    isAuthenticated: true,
    profileRole: readString(record.profile_role),
    platformRoles: readStringList(record.platform_roles),
    venueMembershipRoles: readStringList(record.venue_membership_roles),
    ownsWatchPlace: record.owns_watch_place === true,
  });
  return {
    allowed: allowed || record.can_create_venue_promo === true,
    grant,
    isAuthenticated: true,
    hasPendingRequest: record.has_pending_request === true,
  };
}

export function formatVenuePromoAccessGrantLabel(grant: VenuePromoGrant | null | undefined): string {
  return t(`create.matchday.venuePromoRequest.grant.${grant ?? 'authorized'}`);
}
