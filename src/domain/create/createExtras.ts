/*
 * Defines the optional details of an event and copies just those out of a larger object, such as a
 * whole draft. The names to copy come from two lists, the text fields kept elsewhere and the other
 * fields listed here.
 */
import { isKeyOf } from '@/core/values/read';

import type { CreateCoHostPerson } from './coHosts';
import { TEXT_EXTRAS, type TextExtras } from './textExtras';
import type { CreateTitleStyleId } from './titleStyles';

export const COVER_SOURCES = ['user_upload', 'first_party_template', 'pexels', 'giphy'] as const;
type CoverSource = (typeof COVER_SOURCES)[number];

export const COVER_PROVIDERS = ['pexels', 'giphy'] as const;

export type CoverAttribution = {
  provider?: (typeof COVER_PROVIDERS)[number];
  creatorName?: string;
  creatorUrl?: string;
  sourceUrl?: string;
};

/** Optional details of an event. Most of them are stored only in its `source_payload`. */
export type CreateExtras = TextExtras & {
  /** Visible only to the hosts. */
  hostNotes?: string;

  coHostPeople?: CreateCoHostPerson[];
  /** The co-hosts as comma-separated names. Used when `coHostPeople` is empty. */
  coHosts?: string;

  titleStyleId?: CreateTitleStyleId;
  themeId?: string;
  effectId?: string;

  coverSource?: CoverSource;
  coverTemplateId?: string;
  coverTemplateVersion?: number;
  coverPosterUrl?: string;
  coverProviderAssetId?: string;
  coverAttribution?: CoverAttribution;

  venueAddress?: string;
  venueLat?: number;
  venueLng?: number;
  venueProviderId?: string;
};

/**
 * The type requires every field of `CreateExtras` that isn't a text extra. A new field that is
 * missing here fails to compile, instead of being dropped silently when extras are picked. Only
 * the keys are used, not the values.
 */
const OTHER_FIELDS: Record<Exclude<keyof CreateExtras, keyof TextExtras>, true> = {
  hostNotes: true,
  coHostPeople: true,
  coHosts: true,
  titleStyleId: true,
  themeId: true,
  effectId: true,
  coverSource: true,
  coverTemplateId: true,
  coverTemplateVersion: true,
  coverPosterUrl: true,
  coverProviderAssetId: true,
  coverAttribution: true,
  venueAddress: true,
  venueLat: true,
  venueLng: true,
  venueProviderId: true,
};

/**
 * A draft can be passed as it is: its `title` and `date`, for example, are left out. Fields that
 * are present but undefined are kept, and the copy is shallow, so `coHostPeople` is still the same
 * array as in the source.
 */
export function pickCreateExtras(source: CreateExtras): CreateExtras {
  const isExtra = (name: string) =>
    isKeyOf(OTHER_FIELDS, name) || TEXT_EXTRAS.some(({ field }) => field === name);
  return Object.fromEntries(Object.entries(source).filter(([name]) => isExtra(name)));
}
