import { foldWords } from '@/core/text/fold';
import { trimToEmpty } from '@/core/text/trim';
import {
  resolveBackendCityKeyFromName,
  resolveDiscoveryQueryCityKeys,
} from '@/domain/geography/backendCityKeys';

const COUNTRIES = ['united states', 'usa', 'us', 'canada', 'mexico', 'uk', 'united kingdom'];

/** "123 Main St, Austin, TX, United States" lies in Austin, and so does "The Lantern, Red River St, Austin, TX". */
export function parseCityFromFormattedAddress(address: string | null | undefined): string | undefined {
  const parts = trimToEmpty(address)
    .split(',')
    .map((part) => part.trim())
    .filter(Boolean);
  const local = parts.filter((part) => !COUNTRIES.includes(part.toLowerCase()));
  if (local.length < 2) return local[0] ?? parts[0];
  return /^\d/.test(local[0] ?? '') ? local[1] : local.at(-2);
}

/** The key under which a city's events are found; one of its own for a town that the registry lacks. */
export function deriveCityKey(city: string): string {
  return (
    resolveDiscoveryQueryCityKeys({ cityName: city }).backendCityKey ??
    resolveBackendCityKeyFromName(city) ??
    (foldWords(city, '-') || 'unknown-city')
  );
}

export function deriveCityFromVenueResult({
  name,
  fullAddress,
  address,
}: {
  name: string;
  fullAddress?: string;
  address?: string;
}): { city: string; cityKey: string } {
  const city =
    parseCityFromFormattedAddress(fullAddress) ?? parseCityFromFormattedAddress(address) ?? name.trim();
  return { city, cityKey: deriveCityKey(city) };
}
