import { t } from '@i18n/i18n';

import { trackCreateCompleted } from '@/core/analytics/events';
import type { BackendResult } from '@/core/backend/result';
import { captureAccount } from '@/core/session/account';
import type { CreateDraft } from '@/domain/create/createDraft';
import { isNewEventDraft } from '@/domain/create/newEventDraft';
import type { CreatePublishOutcome } from '@/domain/create/publish/publishOutcome';
import { resolveCreateSuccessPresentation } from '@/domain/create/publish/successPresentation';
import { showAppAlert } from '@/platform/feedback/alerts';
import { showToast } from '@/stores/shell/useAppToastStore';

import { useCreateFlowStore } from '../useCreateFlowStore';

export type SentDraft = CreateDraft & { clientPublishId: string };

type Sending<Answer> = {
  draft: SentDraft;
  send: () => Promise<BackendResult<Answer>>;
  /** Whether the screen that it was sent from still shows, and tells how it went. */
  isInSight: () => boolean;
  /** What a toast says to whoever has left that screen. */
  describe: (answer: Answer) => string;
  /** Opens the draft again, wherever the member is by then. */
  reopen: () => void;
};

/** Stays until it is read, and leads back to the draft. */
function tellOfFailure(draft: SentDraft, message: string, reopen: () => void): void {
  const { clientPublishId, publishKind = 'event' } = draft;
  const { openDraft, dropDraft } = useCreateFlowStore.getState();
  const canWait = publishKind !== 'event' || isNewEventDraft(draft);
  showAppAlert(t(`create.publishing.failed.${publishKind}`), message, [
    canWait
      ? { text: t('updates.later'), style: 'cancel' }
      : {
          text: t('forms.leave.discard'),
          style: 'destructive',
          onPress: () => dropDraft(clientPublishId),
        },
    {
      text: t('create.publishing.open'),
      onPress() {
        openDraft(clientPublishId);
        reopen();
      },
    },
  ]);
}

/**
 * Sees a draft through, whichever screen is open by the end. Answers how it went to the screen that it was sent from, and
 * null once that was left: the member has been told by then, and a draft that failed waits to be gone on with.
 */
export async function sendDraft<Answer>({
  draft,
  send,
  isInSight,
  describe,
  reopen,
}: Sending<Answer>): Promise<BackendResult<Answer> | null> {
  const account = captureAccount();
  const { beginSending, endSending, keepDraft } = useCreateFlowStore.getState();
  beginSending(draft);
  const result = await send();
  if (!account.isCurrent()) return null;

  endSending(draft, result.ok);
  if (isInSight()) return result;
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
    async send() {
      const result = await sending.send();
      if (result.ok) trackCreateCompleted(true);
      return result;
    },
  });
}
