/*
 * Prepares notifications for display and records what was rejected and why. Held back and
 * dismissed items are removed. The rest stay in the list, but their route target decides which
 * action buttons they keep.
 */
import { isCuratedListUnderEditorialReview } from '@/domain/curated/editorialHolds';

import { buildNotificationActions, sanitizeRetainedNotificationActions } from './notificationActions';
import type { NotificationItem } from './notificationItem';
import { resolveNotificationSemanticType, validateNotificationRouteTarget } from './notificationSemantics';

export type NotificationPipelineStats = {
  dbRows: number;
  afterDismissFilter: number;
  afterTypeValidation: number;
  afterRouteValidation: number;
  renderedItems: number;
  source: string;
  rejectedByReason: Record<string, number>;
};

/**
 * Without a valid target, items of these semantic types lose their buttons.
 */
const NEEDS_TARGET = new Set([
  'event_approved',
  'event_starting_soon',
  'event_live_now',
  'go_live_started',
  'go_live_clip_added',
]);

const isHeldBack = ({ metadata }: NotificationItem) =>
  metadata?.campaign === 'curated_roundup' && isCuratedListUnderEditorialReview(metadata.curated_list_id);

export function applyNotificationPipeline(
  items: readonly NotificationItem[],
  { source = 'user_notifications' }: { source?: string } = {},
): { items: NotificationItem[]; stats: NotificationPipelineStats } {
  const rejectedByReason: Record<string, number> = {};
  const reject = (reason: string) => {
    rejectedByReason[reason] = (rejectedByReason[reason] ?? 0) + 1;
  };

  const shown = items.flatMap((item): NotificationItem[] => {
    if (isHeldBack(item) || item.status === 'dismissed') {
      // The hold is tested first, so an item that is both held back and dismissed is counted once,
      // as 'editorial_hold'.
      reject(isHeldBack(item) ? 'editorial_hold' : 'dismissed');
      return [];
    }
    const check = validateNotificationRouteTarget(item);
    if (check.valid) {
      const actions =
        buildNotificationActions(item) ?? sanitizeRetainedNotificationActions(item, item.actions);
      return [{ ...item, actions }];
    }
    // Other types, such as an invite without its key, get freshly built buttons but not their
    // stored ones, and no rejection is counted.
    if (!NEEDS_TARGET.has(resolveNotificationSemanticType(item)))
      return [{ ...item, actions: buildNotificationActions(item) }];
    // The item is counted as rejected yet still shown, so the reasons can add up to more than
    // dbRows minus renderedItems.
    reject(check.reason);
    return [{ ...item, actions: undefined }];
  });

  return {
    items: shown,
    stats: {
      dbRows: items.length,
      afterDismissFilter: shown.length,
      afterTypeValidation: shown.length,
      afterRouteValidation: shown.filter(({ actions }) => actions).length,
      renderedItems: shown.length,
      source,
      rejectedByReason,
    },
  };
}
