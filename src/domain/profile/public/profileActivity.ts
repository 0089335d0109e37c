/*
 * Builds a short activity list for a public profile and turns its items into translated text.
 * Items are plain data tagged with a kind, so building them needs no translator, and the formatter
 * chooses the wording by kind. Events to attend come first, then created events, then clips, each
 * with its own limit, and a check-in summary fills a gap if there is room. The formatter also
 * knows badge and media kinds, which the builder here doesn't produce.
 */
import type { Translate } from '@i18n/translationKey';

import { trimToNull } from '@/core/text/trim';
import { unique } from '@/core/values/lists';
import { localizeAddress, localizeStoredCityName } from '@/domain/geography/localizedCityNames';

import { localizeBadgeName } from '../badges';
import type { PublicProfileEvent } from '../content/publicProfileEvents';
import { buildProfileSceneHistoryStats } from '../content/sceneHistory';
import type { PublicUserProfile } from '../publicProfile';

type ActivityEvent = { id: string; title: string; venue: string | null; city: string | null };

export type ProfileActivityItem = { id: string; emoji: string } & (
  | { kind: 'going' | 'created'; title: string; location: string | null }
  | { kind: 'clip'; title: string | null }
  | { kind: 'badge'; badgeId: string; badgeName: string }
  | { kind: 'media_clip' | 'media_video' | 'media_photo' }
  | { kind: 'check_in'; city: string | null }
);

const MAX_GOING = 3;
const MAX_CREATED = 2;
const MAX_CLIPS = 2;
const MAX_PUBLIC_ITEMS = 4;

/**
 * Takes events from the front of the list without sorting, so the caller's order decides which are
 * kept. The kind is part of the id, so an event in both lists gets two different ids.
 */
export function describeEventActivity(
  kind: 'going' | 'created',
  events: readonly ActivityEvent[],
): ProfileActivityItem[] {
  const [emoji, limit] = kind === 'going' ? ['📅', MAX_GOING] : ['🎉', MAX_CREATED];
  // The location drops empty parts and a city equal to the venue: "Miami" and "Miami" give
  // "Miami", and two nulls give null.
  return events.slice(0, limit).map(({ id, title, venue, city }) => ({
    id: `${kind}-${id}`,
    emoji,
    kind,
    title,
    location: unique([venue, city].filter(Boolean)).join(', ') || null,
  }));
}

const asActivityEvent = ({ eventId, ...event }: PublicProfileEvent) => ({ id: eventId, ...event });

/** Expects only events that the member allows others to see. */
export function buildPublicProfileActivityItems(
  profile: Pick<PublicUserProfile, 'upcomingEvents' | 'createdEvents' | 'pulseClips' | 'fanPulse' | 'city'>,
): ProfileActivityItem[] {
  const items: ProfileActivityItem[] = [
    ...describeEventActivity('going', profile.upcomingEvents.map(asActivityEvent)),
    ...describeEventActivity('created', profile.createdEvents.map(asActivityEvent)),
    ...profile.pulseClips.slice(0, MAX_CLIPS).map(({ clipId, title }): ProfileActivityItem => ({
      id: `clip-${clipId}`,
      emoji: '🔥',
      kind: 'clip',
      title: trimToNull(title),
    })),
  ];
  // The summary is added only when there are at most two items, so it never pushes out an event or
  // a clip.
  if (profile.fanPulse.checkIns > 0 && items.length < MAX_PUBLIC_ITEMS - 1) {
    items.push({ id: 'check-in-summary', emoji: '🔥', kind: 'check_in', city: trimToNull(profile.city) });
  }
  // The separate limits allow up to seven items (3 + 2 + 2). With three events to attend and two
  // created ones, the first created one takes the fourth place and the clips are cut.
  return items.slice(0, MAX_PUBLIC_ITEMS);
}

export const buildPublicProfileSceneHistory = (profile: PublicUserProfile) =>
  buildProfileSceneHistoryStats({
    eventsAttended: profile.eventsAttended,
    eventsCreated: profile.fanPulse.eventsCreated,
    categoryCounts: profile.sceneHistoryByCategory,
  });

export function formatPublicProfileActivityText(item: ProfileActivityItem, t: Translate): string {
  // There is no default case. With strict null checks, a new kind without a case is a type error,
  // because the function could then end without a string.
  switch (item.kind) {
    case 'going':
    case 'created':
      // The kind is part of the translation key, so renaming a kind means renaming its key. The
      // separator belongs to the location, so a missing location leaves no stray dot.
      return t(`profile.activity.${item.kind}`, {
        title: item.title,
        location: item.location ? ` · ${localizeAddress(item.location, null, t)}` : '',
      });
    case 'clip':
      return item.title
        ? t('profile.activity.postedSceneNamed', { title: item.title })
        : t('profile.activity.postedScene');
    case 'badge':
      return t('profile.activity.earnedBadge', {
        badge: localizeBadgeName(item.badgeId, item.badgeName, t),
      });
    case 'media_clip':
      return t('profile.activity.postedScene');
    case 'media_video':
      return t('profile.activity.sharedVideo');
    case 'media_photo':
      return t('profile.activity.sharedPhoto');
    case 'check_in':
      return item.city
        ? t('profile.activity.checkedInCity', { city: localizeStoredCityName(item.city, null, t) })
        : t('profile.activity.checkedIn');
  }
}
