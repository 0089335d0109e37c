import type { CreateCoHostPerson } from './coHosts';
import type { CreateTitleStyleId } from './titleStyles';

export const COVER_SOURCES = ['user_upload', 'first_party_template', 'pexels', 'giphy'] as const;
export type CoverSource = (typeof COVER_SOURCES)[number];

export const COVER_PROVIDERS = ['pexels', 'giphy'] as const;

/** To whom a cover from a picture library is owed. */
export type CoverAttribution = {
  provider?: (typeof COVER_PROVIDERS)[number];
  creatorName?: string;
  creatorUrl?: string;
  sourceUrl?: string;
};

/** What a host adds to an event beside its columns. Drafts and managed events hold it under the same names. */
export type CreateExtras = {
  /** Digits. */
  eventCapacity?: string;
  eventCost?: string;
  eventLink?: string;
  eventPlaylist?: string;
  /** "YYYY-MM-DD" or "YYYY-MM-DD HH:mm". */
  rsvpDeadline?: string;
  dressCode?: string;
  /** For the hosts alone. */
  hostNotes?: string;

  coHostPeople?: CreateCoHostPerson[];
  /** The same people as comma-separated names, which counts when the list is empty. */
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
