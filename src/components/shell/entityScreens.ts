export { EntityClaimRoute } from '@/components/entities/claim/EntityClaimRoute';
export { EntityProfileRoute } from '@/components/entities/EntityProfileRoute';
export { PlaceDetailScreen } from '@/components/entities/PlaceDetailScreen';
export { PromoterUpdateScreen } from '@/components/entities/updates/PromoterUpdateScreen';
