/*
 * Defines the common shape in which events, posts, profiles and other things are shared, along
 * with the data for profile and promoter cards. Code that writes texts or draws cards can work
 * from a `ShareEntity` without knowing its origin. The two helpers choose the place line and the
 * picture from it.
 */
import { DEFAULT_OG_IMAGE_URL } from './shareUrls';

export type ShareIntent = 'share' | 'invite';
export type SceneCollectionKind = 'personal' | 'city' | 'tonight' | 'public';

export type ShareSource =
  | 'event_detail'
  | 'map_marker'
  | 'map_card'
  | 'feed_card'
  | 'saved_event'
  | 'pulse'
  | 'manage_events'
  | 'hospitality_detail'
  | 'promoter_link'
  | 'promoter_update'
  | 'globe'
  | 'globe_tonight'
  | 'curated_list'
  | 'festival_session'
  | 'profile_self'
  | 'profile_public'
  | 'entity_profile';

/**
 * Only the type, id, title and link are certain. Readers must supply a fallback for the rest.
 */
export type ShareEntity = {
  entityType: 'event' | 'post' | 'profile' | 'organizer' | 'venue' | 'scene' | 'roundup' | 'scene_collection';
  entityId: string;
  title: string;
  subtitle?: string;
  description?: string;
  whenLabel?: string;
  locationLabel?: string;
  venue?: string;
  city?: string;
  imageUrl?: string | null;
  canonicalUrl: string;
  socialMetadata?: { attendeeCount?: number; category?: string };
  collectionKind?: SceneCollectionKind;
  username?: string | null;
  displayName?: string | null;
};

export type ProfileShareCardData = {
  displayName: string;
  username?: string | null;
  cityLine?: string | null;
  profileUrl: string;
};

export type PromoterUpdateShareCardData = {
  entityName: string;
  body: string;
  eventTitles?: readonly string[];
  profileUrl?: string | null;
};

export function describeShareLocation({
  entityType,
  locationLabel,
  subtitle,
  venue,
  city,
}: ShareEntity): string | undefined {
  // The most specific value wins. An event with only a venue and a city shows the venue. A post's
  // subtitle is skipped, so it is never shown as a place. Only null or undefined moves on to the
  // next value, so callers should leave out blank fields.
  return locationLabel ?? (entityType === 'post' ? undefined : subtitle) ?? venue ?? city;
}

/** Null for the brand's default picture, which is meant only for previews on other sites. */
export const findOwnSharePicture = ({ imageUrl }: ShareEntity) =>
  imageUrl === DEFAULT_OG_IMAGE_URL ? null : imageUrl;
