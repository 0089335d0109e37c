import { exploreCityScopes } from '@/domain/discovery/cityScopes';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { type DiscoveryCityListing, fetchDiscoveryCities } from '@/services/discovery/globalInventory';

const NO_CITIES: DiscoveryCityListing[] = [];
const EXPLORE_SCOPES = exploreCityScopes();

export function useDiscoveryCities(scopes = EXPLORE_SCOPES) {
  const { value, isLoading } = useScopedValue(
    JSON.stringify(scopes),
    () => fetchDiscoveryCities({ scopes }),
    { isPublic: true },
  );
  return { cities: value ?? NO_CITIES, isLoading };
}
