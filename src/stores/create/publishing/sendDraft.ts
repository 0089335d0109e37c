import { t } from '@i18n/i18n';

import { trackCreateCompleted } from '@/core/analytics/events';
import type { BackendResult } from '@/core/backend/result';
import { captureAccount } from '@/core/session/account';
import type { CreateDraft } from '@/domain/create/createDraft';
import { isDraftBeingSent } from '@/domain/create/createFlow';
import type { CreatePublishOutcome } from '@/domain/create/publish/publishOutcome';
import { resolveCreateSuccessPresentation } from '@/domain/create/publish/successPresentation';
import { showAppAlert } from '@/platform/feedback/alerts';
import type { PublicationAttempt } from '@/services/pulse/content/publications';
import { showToast } from '@/stores/shell/useAppToastStore';

import { useCreateFlowStore } from '../useCreateFlowStore';
import { attemptPublication } from './attemptPublication';

type Sending<Answer> = {
  draft: CreateDraft;
  /** The signal aborts when the attempt ends. */
  send: (attempt: PublicationAttempt, signal: AbortSignal) => Promise<BackendResult<Answer>>;
  /** Aborts when the member cancels. The member then gets no message about this attempt. */
  cancellation?: AbortSignal;
  /** Whether the screen that sent the draft is still open. That screen then reports the result itself. */
  isInSight: () => boolean;
  /** The text of the toast after a success, for a member who has left the screen. */
  describe: (answer: Answer) => string;
  /** Opens the draft's screen again, from any screen. */
  reopen: () => void;
};

/** Shows an alert about the failure, which stays until the member closes it. Its button opens the draft again. */
function tellOfFailure(draft: CreateDraft, message: string, reopen: () => void): void {
  const { clientPublishId, publishKind = 'event' } = draft;
  showAppAlert(t(`create.publishing.failed.${publishKind}`), message, [
    { text: t('updates.later'), style: 'cancel' },
    {
      text: t('create.publishing.open'),
      onPress() {
        useCreateFlowStore.getState().openDraft(clientPublishId);
        reopen();
      },
    },
  ]);
}

/**
 * Publishes a draft to the end, even if the member leaves the screen. Returns the result if that screen is still open.
 * Returns null in these cases:
 * - The member has left the screen. A toast or alert has already told them the result, and a failed draft is kept.
 * - The member has cancelled.
 * - Another tab is already sending the draft.
 * - The account has changed.
 */
export async function sendDraft<Answer>({
  draft,
  send,
  cancellation,
  isInSight,
  describe,
  reopen,
}: Sending<Answer>): Promise<BackendResult<Answer> | null> {
  const account = captureAccount();
  const { beginSending, endSending, keepDraft, ...flow } = useCreateFlowStore.getState();
  // Another tab is already sending the draft.
  if (isDraftBeingSent(flow, draft)) return null;
  const attempt = beginSending(draft);
  const result = await attemptPublication(attempt, (signal) => send(attempt, signal), cancellation);
  if (!account.isCurrent()) return null;

  endSending(attempt, result?.ok ?? false);
  if (!result || isInSight()) return result;
  if (result.ok) showToast(describe(result.data));
  else {
    keepDraft(draft);
    tellOfFailure(draft, result.error.userMessage, reopen);
  }
  return null;
}

/** Like `sendDraft`, for drafts that are published and not only saved. */
export async function publishDraft(
  sending: Omit<Sending<CreatePublishOutcome>, 'describe'>,
): Promise<BackendResult<CreatePublishOutcome> | null> {
  const describe = (outcome: CreatePublishOutcome) => resolveCreateSuccessPresentation(outcome).title;
  return sendDraft({
    ...sending,
    describe,
    async send(attempt, signal) {
      const result = await sending.send(attempt, signal);
      if (result.ok) trackCreateCompleted(true);
      return result;
    },
  });
}
