import { trimToNull } from '@/core/text/trim';
import { filterUpcomingEventSummaries } from '@/domain/event-detail/plans/profilePlans';

import { buildMeaningfulProfileBadges, type BadgeProgressCounts, PROFILE_BADGE_CATALOG } from './badges';
import type { Profile } from './profile';
import { describeEventActivity, type ProfileActivityItem } from './public/profileActivity';

const MAX_ITEMS = 5;
const MAX_MEDIA = 2;
const MEDIA_KINDS = { pulse_clip: 'media_clip', video: 'media_video' } as const;

export const badgeCountsOf = (profile: Pick<Profile, 'fanPulse'> | null): BadgeProgressCounts => ({
  total: profile?.fanPulse.total ?? 0,
  eventsJoined: profile?.fanPulse.breakdown.eventsJoined ?? 0,
  eventsCreated: profile?.fanPulse.breakdown.eventsCreated ?? 0,
  checkIns: profile?.fanPulse.breakdown.checkIns ?? 0,
});

export const buildOwnerProfileBadges = (profile: Profile) =>
  buildMeaningfulProfileBadges({
    fanPulse: badgeCountsOf(profile),
    tribes: profile.tribes.map(({ name }) => name),
  });

export function buildOwnerProfileActivityItems(profile: Profile): ProfileActivityItem[] {
  const regular = PROFILE_BADGE_CATALOG.find(({ id }) => id === 'scene-regular');
  const counts = badgeCountsOf(profile);
  const items: ProfileActivityItem[] = [
    ...describeEventActivity('going', filterUpcomingEventSummaries(profile.goingEvents)),
    ...describeEventActivity(
      'created',
      filterUpcomingEventSummaries(profile.ownedEvents).filter(({ status }) => status !== 'draft'),
    ),
  ];
  if (regular && counts[regular.progressMetric] >= regular.threshold)
    items.push({ id: regular.id, emoji: '🏅', kind: 'badge', badgeId: regular.id, badgeName: regular.name });
  for (const { id, type } of profile.media.slice(0, MAX_MEDIA)) {
    const kind = type === 'pulse_clip' || type === 'video' ? MEDIA_KINDS[type] : 'media_photo';
    items.push({ id: `media-${id}`, emoji: type === 'pulse_clip' ? '🔥' : '📸', kind });
  }
  if (counts.checkIns > 0 && items.length < MAX_ITEMS)
    items.push({
      id: 'check-ins',
      emoji: '✅',
      kind: 'check_in',
      city: trimToNull(profile.fanPassport.location.city),
    });
  return items.slice(0, MAX_ITEMS);
}
