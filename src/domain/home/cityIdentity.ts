/*
 * Chooses the colours, map style and cultural programmes that go with a city. There are two fixed
 * designs, and keys and names are folded to slugs before they are compared. `resolveCityIdentity`
 * looks at the place alone, and `resolveShellCityIdentity` builds on it but also requires the
 * visible events to be from that city. Whatever is not recognised gets the default design.
 */
import { foldWords } from '@/core/text/fold';
import type { MaybeText } from '@/core/text/maybeText';
import type { DiscoveryLocation } from '@/domain/geography/scope/discoveryLocation';

import type { CulturalOverlay } from './culturalOverlays';

export type CityIdentity = {
  key: 'default' | 'miami';
  palette: Record<'accent' | 'secondary' | 'surface' | 'text', string>;
  /**
   * The three optional colours are absent from the default design, so code that draws the map must
   * cope without them.
   */
  mapStyle: Record<
    'canvas' | 'land' | 'water' | 'road' | 'roadHighway' | 'park' | 'building' | 'label',
    string
  > &
    Partial<Record<'roadPrimary' | 'waterEdge' | 'labelHalo', string>>;
  culturalOverlays: readonly CulturalOverlay[];
};

export const DEFAULT_CITY_IDENTITY: CityIdentity = {
  key: 'default',
  palette: { accent: '#9BFAD0', secondary: '#B7CFC4', surface: '#02140B', text: '#F5FFF9' },
  mapStyle: {
    canvas: '#0E161E',
    land: '#152028',
    water: '#0A3150',
    road: '#6C7C86',
    roadHighway: '#8DA0AA',
    park: '#1C3A2E',
    building: '#1A2834',
    label: '#F5F7FA',
  },
  culturalOverlays: [],
};

/**
 * Both programme dates are inclusive, so 2 to 6 December covers five days, counted in the
 * programme's own time zone.
 */
export const MIAMI_CITY_IDENTITY: CityIdentity = {
  key: 'miami',
  palette: { accent: '#48F5DB', secondary: '#D8C7FF', surface: '#12182A', text: '#F5F7FA' },
  mapStyle: {
    canvas: '#080B18',
    land: '#12182A',
    water: '#0B5566',
    road: '#4A3A6B',
    roadPrimary: '#B5568F',
    roadHighway: '#D8C7FF',
    waterEdge: '#2E8E97',
    labelHalo: '#080B18',
    park: '#174A52',
    building: '#20233F',
    label: '#F5F7FA',
  },
  culturalOverlays: [
    {
      id: 'miami-art-week-2026',
      name: 'Miami Art Week',
      cityKey: 'miami',
      startDate: '2026-12-02',
      endDate: '2026-12-06',
      enabled: true,
      timeZone: 'America/New_York',
      evidence: /\bart (week|basel)\b/i,
    },
  ],
};

const MIAMI_SLUGS = ['miami', 'miami-beach', 'wynwood'];

const toSlug = (text: MaybeText) => foldWords(text ?? '', '-');

/**
 * The "miami-" prefix counts for the key alone: "miami_fl" folds to "miami-fl" and matches. A name
 * must equal one of the listed slugs.
 */
export function resolveCityIdentity(cityKey: MaybeText, cityName?: MaybeText): CityIdentity {
  const key = toSlug(cityKey);
  const isMiami =
    key.startsWith('miami-') || MIAMI_SLUGS.includes(key) || MIAMI_SLUGS.includes(toSlug(cityName));
  return isMiami ? MIAMI_CITY_IDENTITY : DEFAULT_CITY_IDENTITY;
}

/** The app uses a city's own design only if both the location and the visible events belong to that city. */
export function resolveShellCityIdentity(
  location: Pick<DiscoveryLocation, 'cityKey' | 'displayName' | 'source'> | null,
  editionKey: MaybeText,
): CityIdentity {
  if (!location || location.source === 'fallback') return DEFAULT_CITY_IDENTITY;
  const identity = resolveCityIdentity(location.cityKey, location.displayName);
  // The edition has to fold to the design's own key, so "miami-beach" as an edition gives the
  // default design even for a place in Miami.
  return identity.key === toSlug(editionKey) ? identity : DEFAULT_CITY_IDENTITY;
}
