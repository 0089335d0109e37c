import { useCallback, useMemo } from 'react';

import { withTimeout } from '@/core/async/timeout';
import { SECOND_MS } from '@/core/time/durations';
import { previewEventDetail } from '@/domain/event-detail/eventDetail';
import type { PrivateEventLink } from '@/services/auth/resume/privateEventReturn';
import { fetchEventDetail } from '@/services/event-detail/eventDetailRead';
import {
  redeemRecipientEventEmailInvite,
  redeemUnlistedEventInvite,
} from '@/services/events/invites/inviteTokens';
import { resolveEventDetailCard } from '@/stores/pulse/pulseCardCache';

import { useEventDetailScopedResource } from './useEventDetailScopedResource';

const READ_TIMEOUT_MS = 12 * SECOND_MS;

async function loadEventDetail(eventId: string) {
  const result = await withTimeout(fetchEventDetail(eventId), READ_TIMEOUT_MS);
  if (!result.ok) throw new Error(result.error.message);
  return result.data;
}

/** A link with both tokens is malformed, and fails. */
function useInvitation({ eventId, inviteToken, recipientEmailToken }: PrivateEventLink) {
  const token = inviteToken ?? recipientEmailToken;
  const redeem = useCallback(
    async (id: string) => {
      if (inviteToken) return !recipientEmailToken && redeemUnlistedEventInvite(id, inviteToken);
      return redeemRecipientEventEmailInvite(id, recipientEmailToken ?? '');
    },
    [inviteToken, recipientEmailToken],
  );
  const { value: isRedeemed, isLoading } = useEventDetailScopedResource(
    token && eventId,
    redeem,
    false,
    JSON.stringify([inviteToken, recipientEmailToken]),
  );

  if (!token || isRedeemed) return 'open';
  return isLoading ? 'redeeming' : 'failed';
}

/** The event behind a link: at once what its card knew, then the backend's record. */
export function useEventDetail(link: PrivateEventLink & { eventId: string }) {
  const { eventId } = link;
  const invitation = useInvitation(link);
  const detail = useEventDetailScopedResource(invitation === 'open' ? eventId : null, loadEventDetail, null);
  const preview = useMemo(() => {
    const card = resolveEventDetailCard(eventId);
    return card ? previewEventDetail(card) : null;
  }, [eventId]);

  return {
    event: detail.hasLoaded ? detail.value : preview,
    hasInvitationFailed: invitation === 'failed',
    isLoading: invitation === 'redeeming' || detail.isLoading,
    isUnavailable: detail.hasFailed,
    reload: detail.reload,
  };
}
