import { isUuid } from '@/core/text/uuid';
import { applyResolvedImageToPulseCard } from '@/domain/imagery/sources/pulseCardImages';
import { type PulseCard, resolvePulseEventBackendId } from '@/domain/pulse/cards/pulseCard';
import { isEventSavedByUser } from '@/services/events/saves/savedEventIds';
import { fetchWatchEventPulseCardById } from '@/services/pulse/cards/cardReads';
import { useLikeStore } from '@/stores/social/engagement/useLikeStore';
import { useRepostStore } from '@/stores/social/engagement/useRepostStore';

import { resolveEventDetailCard } from './pulseCardCache';

/** The backend's card for an event, else the one held in memory, with the picture that every surface shows. */
export async function getCanonicalEvent(eventId: string): Promise<PulseCard | undefined> {
  const id = eventId.trim();
  if (!id) return undefined;
  const card = (isUuid(id) ? await fetchWatchEventPulseCardById(id) : null) ?? resolveEventDetailCard(id);
  return card && applyResolvedImageToPulseCard(card);
}

/** What a member has done with an event. A saved state that cannot be read counts as not saved. */
export async function resolveEventActions(card: PulseCard, userId?: string | null) {
  const { eventId, likeCount, commentCount, repostCount } = card;
  const backendEventId = resolvePulseEventBackendId(card);
  const counted = { eventId, backendEventId, likeCount, commentCount, repostCount };
  if (!backendEventId) return { ...counted, isLiked: false, isReposted: false, isSaved: false };

  return {
    ...counted,
    isLiked: useLikeStore.getState().isLiked('event', backendEventId),
    isReposted: useRepostStore.getState().isReposted('event', backendEventId),
    isSaved: userId ? await isEventSavedByUser(backendEventId, userId).catch(() => false) : false,
  };
}
