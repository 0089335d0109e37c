import { readOneOf, readRecord } from '@/core/values/read';
import { parseOptionalString, pickString } from '@/domain/events/rowValues';

const MEDIA_TYPES = ['image', 'flyer', 'gif', 'video'] as const;
const STOCK_PROVIDERS = ['pexels', 'giphy'] as const;
const COVER_SOURCES = ['user_upload', 'first_party_template', ...STOCK_PROVIDERS] as const;
const PAYLOAD_MEDIA_KEYS = [
  'mediaUrl',
  'coverMediaUrl',
  'image_url',
  'imageUrl',
  'cover_url',
  'coverUrl',
  'hero',
  'hero_url',
  'heroUrl',
  'cover',
];

export type EventCoverMediaType = (typeof MEDIA_TYPES)[number];

interface EventCoverAttribution {
  provider: (typeof STOCK_PROVIDERS)[number];
  creatorName?: string;
  creatorUrl?: string;
  sourceUrl?: string;
}

export interface EventCoverFields {
  mediaType: EventCoverMediaType;
  mediaUrl?: string;
  posterUrl?: string;
  coverSource?: (typeof COVER_SOURCES)[number];
  providerAssetId?: string;
  attribution?: EventCoverAttribution;
}

type CoverInput = Partial<
  Record<'mediaType' | 'mediaUrl' | 'posterUrl' | 'coverSource' | 'sourcePayload', unknown>
>;

function readAttribution(value: unknown): EventCoverAttribution | undefined {
  const credit = readRecord(value);
  const provider = readOneOf(parseOptionalString(credit.provider), STOCK_PROVIDERS);
  if (!provider) return undefined;
  return {
    provider,
    creatorName: parseOptionalString(credit.creatorName),
    creatorUrl: parseOptionalString(credit.creatorUrl),
    sourceUrl: parseOptionalString(credit.sourceUrl),
  };
}

export function resolveEventCoverFields(event: CoverInput): EventCoverFields {
  const payload = readRecord(event.sourcePayload);
  return {
    mediaType:
      readOneOf(event.mediaType ?? payload.mediaType ?? payload.coverMediaType, MEDIA_TYPES) ?? 'image',
    mediaUrl: pickString(event.mediaUrl, ...PAYLOAD_MEDIA_KEYS.map((key) => payload[key])),
    posterUrl: pickString(event.posterUrl, payload.coverPosterUrl, payload.posterUrl),
    coverSource: readOneOf(pickString(event.coverSource, payload.coverSource), COVER_SOURCES) ?? undefined,
    providerAssetId: parseOptionalString(payload.providerAssetId),
    attribution: readAttribution(payload.attribution),
  };
}

export function isAnimatedEventCover(mediaType: string | null | undefined): boolean {
  return mediaType === 'video' || mediaType === 'gif';
}
