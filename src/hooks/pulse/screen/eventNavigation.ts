import { currentSessionOwnerId } from '@/core/session/account';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { trimToNull } from '@/core/text/trim';
import { withEventDetailHeroParams } from '@/domain/events/eventRoutes';
import {
  applyResolvedImageToPulseCard,
  pulseCardToEventImageInput,
} from '@/domain/imagery/sources/pulseCardImages';
import type { PulseRsvpActivityItem } from '@/domain/pulse/activity/activityTypes';
import { type PulseCard, resolvePulseEventBackendId } from '@/domain/pulse/cards/pulseCard';
import { prefetchEventCardImage } from '@/hooks/imagery/imagePrefetch';
import { pushEventDetailOnce, type PushRouter } from '@/services/shell/navigation/pushOnce';
import { resolveEventDetailCard, setOpenedEventCard } from '@/stores/pulse/pulseCardCache';

export function resolvePulseEventRouteId(eventId: string) {
  const card = resolveEventDetailCard(eventId);
  return { routeId: card ? (resolvePulseEventBackendId(card) ?? card.eventId) : eventId, card };
}

export function prefetchPulseEventForNavigation(
  card: PulseCard | undefined,
  preferredImageUrl?: string | null,
): void {
  if (card) prefetchEventCardImage(pulseCardToEventImageInput(card, { preferredImageUrl }));
}

export function navigateToPulseEventDetail(
  router: PushRouter,
  eventId: string,
  { activity, source }: { activity?: PulseRsvpActivityItem; source?: string } = {},
): void {
  const targetId = trimToNull(activity?.eventId) ?? eventId.trim();
  if (!targetId) return;

  const { routeId, card } = resolvePulseEventRouteId(targetId);
  const id = activity ? targetId : routeId;
  const heroImageUrl = card && trimToNull(applyResolvedImageToPulseCard(card).imageUrl);

  if (activity) {
    const { id: activityId, eventSource, actorUserId } = activity;
    const data = {
      activityId,
      eventId: id,
      source: eventSource ?? source,
      actorUserId,
      currentUserId: currentSessionOwnerId(),
    };
    logFeatureEvent({ feature: 'pulse', event: 'activity_tap', data });
  }
  if (card) setOpenedEventCard(card);
  prefetchPulseEventForNavigation(card, heroImageUrl);
  pushEventDetailOnce(router, withEventDetailHeroParams({ id, title: card?.title }, heroImageUrl));
}
