// Tools for promoters, organizers, curators and owners of profiles.

export { EditClaimedEntityProfileScreen } from '@/components/professional/edit/EditClaimedEntityProfileScreen';
export { BecomePromoterScreen } from '@/components/professional/profiles/BecomePromoterScreen';
export { ClaimOrganizationScreen } from '@/components/professional/profiles/ClaimOrganizationScreen';
export { ProfessionalProfilesScreen } from '@/components/professional/profiles/ProfessionalProfilesScreen';
export { OrganizerModeScreen } from '@/components/professional/desk/OrganizerModeScreen';
export { ProfessionalAnalyticsV41Screen } from '@/components/professional/analytics/ProfessionalAnalyticsV41Screen';
export { ProfessionalManageDetailScreen } from '@/components/professional/analytics/ProfessionalManageDetailScreen';
export { PromoterAnalyticsScreen } from '@/components/professional/analytics/PromoterAnalyticsScreen';
export { ProfessionalHomeChooser } from '@/components/professional/workspace/ProfessionalHomeChooser';
export { ProfessionalWorkspace } from '@/components/professional/workspace/ProfessionalWorkspace';
export { CreateVenuePromoAccessScreen } from '@/components/professional/CreateVenuePromoAccessScreen';
