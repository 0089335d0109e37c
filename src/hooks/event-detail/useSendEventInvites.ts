import { useRef, useState } from 'react';

import { t } from '@i18n/i18n';

import { captureAccount } from '@/core/session/account';
import { sendEventInvite } from '@/services/events/invites/eventInvites';
import {
  type EventInviteUiOutcome,
  resolveEventInviteUiOutcome,
} from '@/services/events/invites/inviteOutcomes';
import { showToast } from '@/stores/shell/useAppToastStore';

export interface InviteSender {
  eventId: string;
  eventTitle: string;
  inviterName: string;
}

export function useSendEventInvites(sender: InviteSender) {
  const [outcomes, setOutcomes] = useState<ReadonlyMap<string, EventInviteUiOutcome>>(new Map());
  const [sendingUserId, setSendingUserId] = useState<string | null>(null);
  const isInFlight = useRef(false);

  async function onInvite(inviteeId: string, { quiet = false } = {}) {
    if (isInFlight.current) return;
    const account = captureAccount();
    isInFlight.current = true;
    setSendingUserId(inviteeId);
    const outcome = resolveEventInviteUiOutcome(await sendEventInvite({ ...sender, inviteeId }));
    isInFlight.current = false;
    if (!account.isCurrent()) return;

    setSendingUserId(null);
    setOutcomes((earlier) => new Map(earlier).set(inviteeId, outcome));
    if (!quiet && outcome.kind !== 'failed')
      showToast(
        t(outcome.kind === 'sent' ? 'events.invite.inviteSentToast' : 'events.invite.alreadyGoingToast'),
      );
  }

  const failures = [...outcomes].flatMap(([userId, outcome]) =>
    outcome.kind === 'failed' ? { userId, ...outcome } : [],
  );

  async function retryFailed() {
    for (const { userId, retryable } of failures) if (retryable) await onInvite(userId, { quiet: true });
  }

  return { outcomes, failures, sendingUserId, onInvite, retryFailed };
}
