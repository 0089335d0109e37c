import { isIngestionSourceDisplayName } from '@/domain/events/sources/ingestionSources';
import type { FollowSubject } from '@/domain/social/followItem';
import type { Translate } from '@i18n/translationKey';

export const FOLLOWING_TABS = ['all', 'live', 'venues', 'organizers', 'teams'] as const;
export type FollowingFilterKey = (typeof FOLLOWING_TABS)[number];

export const FOLLOWING_TAB_SEE_ALL_ROUTES = {
  all: '/following/recent-activity',
  live: '/following/live',
  venues: '/following/venues',
  organizers: '/following/organizers',
  teams: '/following/teams',
} as const;

export const FOLLOWING_EVENTS_SECTION_KEYS = {
  all: 'following.fromYourFollows',
  live: 'following.lists.liveFromYourFollows',
  venues: 'following.lists.eventsAtFollowedVenues',
  organizers: 'following.lists.eventsFromFollowedOrganizers',
  teams: 'following.lists.teamSupporterScenes',
} as const;

type Section = 'stories' | 'suggested' | 'scenesNearYou';

/** Besides the follows, activity and events of the tab itself. */
const TAB_SECTIONS: Record<FollowingFilterKey, Section[]> = {
  all: ['stories', 'suggested', 'scenesNearYou'],
  live: ['stories'],
  venues: ['suggested'],
  organizers: ['suggested'],
  teams: ['stories', 'suggested'],
};

export function tabShows(tab: FollowingFilterKey, section: Section): boolean {
  return TAB_SECTIONS[tab].includes(section);
}

const SUBJECT_TESTS: Record<FollowingFilterKey, (subject: FollowSubject) => boolean> = {
  all: () => true,
  live: () => true,
  venues: ({ subjectType }) => subjectType === 'venue',
  // A ticketing feed is nobody to follow.
  organizers: ({ subjectType, displayName }) =>
    subjectType === 'organizer' && !isIngestionSourceDisplayName(displayName),
  teams: ({ subjectType }) => subjectType === 'team',
};

export function getFollowSubjectsForTab(
  follows: readonly FollowSubject[],
  tab: FollowingFilterKey,
): FollowSubject[] {
  return follows.filter(SUBJECT_TESTS[tab]);
}

/** How many of each the tab holds. */
type FollowingTabCounts = { subjects: number; activity: number; events: number };

export function formatFollowingTabCountLabel(
  tab: FollowingFilterKey,
  { subjects, activity, events }: FollowingTabCounts,
  t: Translate,
): string {
  const count = (
    what: 'updates' | 'follows' | 'events' | 'scenes' | Exclude<FollowingFilterKey, 'all'>,
    value: number,
  ) => t(`following.pipeline.counts.${what}`, { count: value });

  if (tab === 'all') return `${count('updates', activity)} · ${count('follows', subjects)}`;
  if (tab === 'live') return `${count('live', events)} · ${count('follows', subjects)}`;
  return `${count(tab, subjects)} · ${count(tab === 'teams' ? 'scenes' : 'events', events)}`;
}

export function getFollowingTabEmptyState(tab: FollowingFilterKey, t: Translate) {
  const key = `following.pipeline.empty.${tab === 'all' ? 'default' : tab}` as const;
  return { title: t(`${key}.title`), body: t(`${key}.body`) };
}

export function resolveFollowingFromFollowsEmptyCopy(
  followCount: number,
  tab: FollowingFilterKey,
  t: Translate,
) {
  if (followCount > 0) return getFollowingTabEmptyState(tab, t);
  return { title: t('following.noFollowEventsTitle'), body: t('following.noFollowEventsBody') };
}
