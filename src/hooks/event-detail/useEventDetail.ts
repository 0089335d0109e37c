import { useMemo } from 'react';

import { withTimeout } from '@/core/async/timeout';
import { SECOND_MS } from '@/core/time/durations';
import { previewEventDetail } from '@/domain/event-detail/eventDetail';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import type { PrivateEventLink } from '@/services/auth/resume/privateEventReturn';
import { fetchEventDetail } from '@/services/event-detail/eventDetailRead';
import {
  redeemRecipientEventEmailInvite,
  redeemUnlistedEventInvite,
} from '@/services/events/invites/inviteTokens';
import { reloadListsOfMovedEvent } from '@/stores/pulse/movedEvent';
import { resolveEventDetailCard } from '@/stores/pulse/pulseCardCache';

import { useEventDetailScopedResource } from './useEventDetailScopedResource';

const READ_TIMEOUT_MS = 12 * SECOND_MS;

async function loadEventDetail(eventId: string) {
  const result = await withTimeout(fetchEventDetail(eventId), READ_TIMEOUT_MS);
  if (!result.ok) throw new Error(result.error.message);
  reloadListsOfMovedEvent(eventId, result.data);
  return result.data;
}

/** A link with both tokens is invalid. */
async function openInvitation(eventId: string, { inviteToken, recipientEmailToken }: PrivateEventLink) {
  const isRedeemed = inviteToken
    ? !recipientEmailToken && (await redeemUnlistedEventInvite(eventId, inviteToken))
    : await redeemRecipientEventEmailInvite(eventId, recipientEmailToken ?? '');
  // A link may have ended for new guests, while earlier guests can still open the event.
  if (isRedeemed || (await loadEventDetail(eventId))) return true;
  if (isRedeemed === null) throw new Error('invitation_unanswered');
  return false;
}

function useInvitation(link: PrivateEventLink) {
  const { eventId, inviteToken, recipientEmailToken } = link;
  const token = inviteToken ?? recipientEmailToken;
  const {
    value: isLetIn,
    isLoading,
    hasFailed,
    reload,
  } = useEventDetailScopedResource(
    token && eventId,
    (id) => openInvitation(id, link),
    false,
    JSON.stringify([inviteToken, recipientEmailToken]),
  );

  const isOpen = !token || isLetIn;
  return { isOpen, isRefused: !isOpen && !isLoading && !hasFailed, isLoading, hasFailed, reload };
}

export function useEventDetail(link: PrivateEventLink & { eventId: string }) {
  const { eventId } = link;
  const invitation = useInvitation(link);
  const detail = useEventDetailScopedResource(
    invitation.isOpen ? eventId : null,
    loadEventDetail,
    null,
    undefined,
    useWhileOpen(),
  );
  const preview = useMemo(() => {
    const card = resolveEventDetailCard(eventId);
    return card ? previewEventDetail(card) : null;
  }, [eventId]);

  return {
    event: detail.hasLoaded ? detail.value : preview,
    hasInvitationFailed: invitation.isRefused,
    isLoading: invitation.isLoading || detail.isLoading,
    isUnavailable: invitation.hasFailed || detail.hasFailed,
    reload: invitation.isOpen ? detail.reload : invitation.reload,
  };
}
