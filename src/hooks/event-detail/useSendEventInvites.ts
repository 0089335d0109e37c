import { useState } from 'react';

import { t } from '@i18n/i18n';

import { captureAccount } from '@/core/session/account';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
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
  const { running: sendingUserId, attempt } = useSingleAttempt();

  const onInvite = (inviteeId: string, { quiet = false } = {}) =>
    attempt(inviteeId, async () => {
      const account = captureAccount();
      const outcome = resolveEventInviteUiOutcome(await sendEventInvite({ ...sender, inviteeId }));
      if (!account.isCurrent()) return;

      setOutcomes((earlier) => new Map(earlier).set(inviteeId, outcome));
      if (!quiet && outcome.kind !== 'failed')
        showToast(
          t(outcome.kind === 'sent' ? 'events.invite.inviteSentToast' : 'events.invite.alreadyGoingToast'),
        );
    });

  const failures = [...outcomes].flatMap(([userId, outcome]) =>
    outcome.kind === 'failed' ? { userId, ...outcome } : [],
  );

  async function retryFailed() {
    for (const { userId, retryable } of failures) if (retryable) await onInvite(userId, { quiet: true });
  }

  return { outcomes, failures, sendingUserId, onInvite, retryFailed };
}
