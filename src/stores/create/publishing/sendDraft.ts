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
  /** The signal ends with the attempt. */
  send: (attempt: PublicationAttempt, signal: AbortSignal) => Promise<BackendResult<Answer>>;
  /** The member's own. It is silent and final. */
  cancellation?: AbortSignal;
  /** Whether the screen that it was sent from still shows, and tells how it went. */
  isInSight: () => boolean;
  /** What a toast says to whoever has left that screen. */
  describe: (answer: Answer) => string;
  /** Opens the draft again, wherever the member is by then. */
  reopen: () => void;
};

/** Stays until it is read, and leads back to the draft. */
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
 * Sees a draft through, whichever screen is open by the end. Answers how it went to the screen that it was sent from, and
 * null once that was left: the member has been told by then, and a draft that failed waits to be gone on with. Null is
 * also the answer to who cancels, and nobody hears of that attempt again.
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
  // Another tab is at it.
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

/** The same for what is published, and not only saved. */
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
