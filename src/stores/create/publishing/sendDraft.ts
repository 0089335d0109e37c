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
  send: (attempt: PublicationAttempt, signal: AbortSignal) => Promise<BackendResult<Answer>>;
  cancellation?: AbortSignal;
  /** Whether the member still sees the screen that sent the draft. That screen then reports the result itself. */
  isInSight: () => boolean;
  describe: (answer: Answer) => string;
  /** Opens the draft's screen again, from any screen. */
  reopen: () => void;
};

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
 * Continues to send the draft even if the member leaves the screen. Returns null if the caller has nothing to report.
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
