import type { ImperativeRouter } from 'expo-router';

import { raceTimeout } from '@/core/async/timeout';
import { eventChatHref } from '@/domain/event-room/chatHref';
import type { NotificationDeepLink } from '@/domain/notifications/deepLinks';
import { findHolidayCalendarEntry, type HolidayCalendarEntry } from '@/domain/notifications/holidays';
import { resolveOnboardingRouteFromSlug } from '@/domain/onboarding/onboardingSteps';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import type { RouteHref } from '@/domain/shell/routeHref';
import { searchCuratedListsByQuery } from '@/services/curated/curatedLists';
import { openTab } from '@/services/shell/navigation/leaveScreen';
import { pushHrefOnce } from '@/services/shell/navigation/pushOnce';
import { useDiscoveryContextStore } from '@/stores/geography/useDiscoveryContextStore';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

const HOME = '/(tabs)';
const HOLIDAY_LIST_WAIT_MS = 1500;
/**
 * These pages are often still in view when their push is tapped. Unlike `push`, `navigate` then adds no second copy. It
 * replaces the page's parameters, so it suits only pages that have just an id.
 */
const OPENED_ONCE: readonly NotificationDeepLink['kind'][] = ['messages', 'live', 'pulse_live', 'audio_room'];

function toHref(link: NotificationDeepLink): RouteHref {
  switch (link.kind) {
    case 'holiday_events':
    case 'event_search':
    case 'home':
      return HOME;
    case 'create':
      return '/(tabs)/create';
    case 'notifications':
      return '/(tabs)/notifications';
    case 'travel_mode':
      return PROFILE_ROUTES.travelMode;
    case 'location_settings':
      return PROFILE_ROUTES.locationSettings;
    case 'fan_passport':
      return PROFILE_ROUTES.editFanPassport;
    case 'settings':
      return PROFILE_ROUTES.settings;
    case 'badges':
      return '/(profile)/badges';
    case 'world_cup':
      return '/world-cup/matches';
    case 'world_cup_match':
    case 'match':
      return { pathname: '/match/[id]', params: { id: link.matchId } };
    case 'event':
      return { pathname: '/event/[id]', params: { id: link.eventId } };
    case 'event_comments':
      return eventChatHref(link.eventId);
    case 'event_guests':
      return { pathname: '/event/[id]/guests', params: { id: link.eventId } };
    case 'hospitality_event':
      return { pathname: '/hospitality-event/[id]', params: { id: link.eventId } };
    case 'place':
      return { pathname: '/place/[id]', params: { id: link.placeId } };
    case 'live':
    case 'pulse_live':
      return link.liveSessionId
        ? { pathname: '/pulse/live/[sessionId]', params: { sessionId: link.liveSessionId } }
        : '/pulse/live';
    case 'messages':
      return { pathname: '/thread/[id]', params: { id: link.conversationId } };
    case 'profile':
      return { pathname: '/user/[id]', params: { id: link.userId } };
    case 'pulse_post':
      return { pathname: '/pulse/post/[id]', params: { id: link.postId } };
    case 'scene_comments':
      return { pathname: '/scene/[id]', params: { id: link.clipId, comments: 'true' } };
    case 'audio_room':
      return { pathname: '/room/[roomId]', params: { roomId: link.roomId } };
    case 'entity_profile':
      return {
        pathname: '/entity/[type]/[key]',
        params: { type: link.entityType, key: link.entityId, name: '' },
      };
    case 'curated_list':
      return { pathname: '/curated-list/[id]', params: { id: link.listId } };
    case 'onboarding':
      return resolveOnboardingRouteFromSlug(link.stepSlug);
  }
}

async function openHoliday(
  router: ImperativeRouter,
  { searchTerm }: HolidayCalendarEntry,
  isWanted: () => boolean,
): Promise<void> {
  const cityKey = useDiscoveryContextStore.getState().backendCityKey;
  const lists =
    cityKey &&
    (await raceTimeout(
      searchCuratedListsByQuery({ searchTerm, cityKey }),
      HOLIDAY_LIST_WAIT_MS,
      () => null,
    ).catch(() => null));
  if (!isWanted()) return;
  const list = lists && lists.ok ? lists.data[0] : undefined;
  if (list) {
    navigateFromNotificationDeepLink(router, { kind: 'curated_list', listId: list.id });
    return;
  }
  useHomeNavigationStore.getState().requestHomeEventSearch(searchTerm, { offerCreate: true });
  openTab(router, HOME);
}

/** Returns false for an unknown holiday. */
export function navigateFromNotificationDeepLink(
  router: ImperativeRouter,
  link: NotificationDeepLink,
  isWanted = () => true,
): boolean {
  const href = toHref(link);

  if (link.kind === 'holiday_events') {
    const holiday = findHolidayCalendarEntry(link.holidayId);
    if (holiday) void openHoliday(router, holiday, isWanted);
    return holiday !== null;
  }
  if (link.kind === 'event_search') useHomeNavigationStore.getState().requestHomeEventSearch(link.query);
  // After a double tap, the detail screen opens only once. That still counts as success.
  if (typeof href === 'string' && href.startsWith(HOME)) openTab(router, href);
  else if (OPENED_ONCE.includes(link.kind)) router.navigate(href);
  else pushHrefOnce(router, href);
  return true;
}
