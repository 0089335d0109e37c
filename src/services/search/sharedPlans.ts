import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { isPresent, unique, uniqueBy } from '@/core/values/lists';
import type { EventRoomPlan } from '@/domain/event-room/roomPlan';
import { fetchEventRoomPlans } from '@/services/event-room/roomPlans';

type Viewer = { userId: string; followedIds: readonly string[]; blockedIds: readonly string[] };

const MAX_PLANS = 50;
const MAX_EVENTS = 2;

function planOwnersNames(plans: readonly EventRoomPlan[], viewer: Viewer): string[] | null {
  const shared = plans.filter(
    ({ userId, visibility }) =>
      visibility !== 'private' &&
      userId !== viewer.userId &&
      viewer.followedIds.includes(userId) &&
      !viewer.blockedIds.includes(userId),
  );
  const names = uniqueBy(shared, ({ userId }) => userId).map(
    ({ authorDisplayName, authorUsername }) =>
      trimToNull(authorDisplayName) ?? (authorUsername ? `@${authorUsername}` : null),
  );
  return names.every(isPresent) ? names.filter(isPresent) : null;
}

export async function fetchSharedPlanNames(
  eventIds: readonly string[],
  viewer: Viewer,
): Promise<Map<string, string[]> | null> {
  if (viewer.followedIds.length === 0) return new Map();
  const ids = unique(eventIds.filter(isUuid)).slice(0, MAX_EVENTS);
  const answers = await Promise.all(
    ids.map(async (id) => {
      const plans = await fetchEventRoomPlans(id, MAX_PLANS);
      // If the page is full, there may be more plans, so the names could be incomplete.
      const names = plans.ok && plans.data.length < MAX_PLANS ? planOwnersNames(plans.data, viewer) : null;
      return names && ([id, names] as const);
    }),
  );
  return answers.every(isPresent) ? new Map(answers.filter(isPresent)) : null;
}

/** For example, "Ana + Ben" or "Ana, Ben +2". */
export function formatSharedPlanNames(names: readonly string[]): string | null {
  if (names.length === 0) return null;
  return names.length <= 2 ? names.join(' + ') : `${names.slice(0, 2).join(', ')} +${names.length - 2}`;
}
