import { t } from '@i18n/i18n';
import type { TranslationKey } from '@i18n/translationKey';

import type { BackendResult } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import { containsAny } from '@/core/text/words';
import { ownResponseLabel } from '@/domain/event-room/guestHub';

import { INVITE_UNCONFIRMED_MESSAGE, type EventInviteAnswer } from './eventInvites';

export type EventInviteUiOutcome =
  | { kind: 'sent' | 'already_going' }
  | { kind: 'failed'; message: string; retryable: boolean; isUnanswered?: boolean };

export function resolveEventInviteUiOutcome(
  result: BackendResult<{ inviteId: string }>,
): EventInviteUiOutcome {
  if (result.ok) {
    return result.sourceStatus === 'backend' && isUuid(result.data.inviteId.trim())
      ? { kind: 'sent' }
      : { kind: 'failed', message: t(INVITE_UNCONFIRMED_MESSAGE), retryable: true };
  }

  const { message, userMessage, recoverable, isUnanswered } = result.error;
  if (containsAny(`${message} ${userMessage}`.toLowerCase(), ['invitee_already_going', 'already going'])) {
    return { kind: 'already_going' };
  }
  return { kind: 'failed', message: userMessage, retryable: recoverable, isUnanswered };
}

export function resolveAcceptedInviteStatusKey(
  result: BackendResult<EventInviteAnswer>,
): TranslationKey | null {
  if (!result.ok || result.sourceStatus !== 'backend' || result.data.status !== 'accepted') return null;

  const { approvalStatus, rsvpStatus } = result.data;
  return ownResponseLabel({ status: rsvpStatus, approval: approvalStatus });
}
