import { useRouter } from 'expo-router';
import { useState } from 'react';

import { CREATE_PUBLISH_SUCCESS_COPY } from '@i18n/copy/create';
import { t } from '@i18n/i18n';

import type { BackendError } from '@/core/backend/result';
import { type CreateDetailField, findDetailProblem } from '@/domain/create/canvas/addOns';
import type { CreateDraft } from '@/domain/create/createDraft';
import { isSameDraft } from '@/domain/create/createFlow';
import {
  resolveCreateCanvasRequiredStep,
  resolveCreatePublishReadiness,
} from '@/domain/create/publishReadiness';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useInSight } from '@/hooks/shell/useInSight';
import { showAppAlert } from '@/platform/feedback/alerts';
import { findPublishedEvent } from '@/services/create/eventRow';
import { publishEventDraft, saveEventDraft } from '@/stores/create/publishing/eventDrafts';
import { publishDraft, sendDraft } from '@/stores/create/publishing/sendDraft';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';
import { useCreatePublishOutcomeStore } from '@/stores/create/useCreatePublishOutcomeStore';

type CanvasSection = 'title' | 'when' | 'where' | 'details';

export type CanvasProblem = {
  message: string;
  section?: CanvasSection;
  field?: CreateDetailField;
};

function findProblem(draft: CreateDraft): CanvasProblem | null {
  const step = resolveCreateCanvasRequiredStep(draft);
  const { inlineHint } = resolveCreatePublishReadiness(draft);
  if (step === 'title') return { section: step, message: t('create.canvas.helperAddTitle') };
  if (step === 'when') return { section: step, message: t('create.canvas.helperAddWhen') };
  if (step === 'where') return { section: step, message: inlineHint ?? t('create.canvas.helperAddWhere') };

  const field = findDetailProblem(draft);
  if (field) return { section: 'details', field, message: t(`create.canvas.fieldErrors.${field}`) };
  return inlineHint && step === 'details' ? { section: step, message: inlineHint } : null;
}

function toProblem({ message, userMessage }: BackendError): CanvasProblem {
  return {
    message: userMessage || t('create.publishErrors.generic'),
    section: message === 'event_already_over' ? 'when' : undefined,
  };
}

export function useEventCanvas({
  onProblem,
  onStored,
}: {
  onProblem: (problem: CanvasProblem) => void;
  onStored: () => void;
}) {
  const router = useRouter();
  const { requireAuthAction } = useRequireAuthAction();
  const { running, attempt } = useSingleAttempt<'publish' | 'save'>();
  const [problem, setProblem] = useState<CanvasProblem | null>(null);
  const draft = useCreateFlowStore((store) => store.draft);
  const { updateDraft } = useCreateFlowStore.getState();
  const isInSight = useInSight();

  function edit(patch: Partial<CreateDraft>) {
    setProblem(null);
    updateDraft(patch);
  }

  function report(found: CanvasProblem) {
    setProblem(found);
    onProblem(found);
  }

  function check(): boolean {
    const found = findProblem(draft);
    if (found) report(found);
    return !found;
  }

  const reopen = () => router.push('/create/event-canvas');

  const store = (kind: 'publish' | 'save', work: (event: CreateDraft) => Promise<void>) =>
    attempt(kind, async () => {
      setProblem(null);
      updateDraft({ category: draft.category ?? 'general_event' });
      await requireAuthAction(() => work(useCreateFlowStore.getState().draft), {
        actionType: 'create_event',
      });
    });

  /** This draft is an old copy, which the device got back. So drop it, unless the member wants to keep something in it. */
  function offerPublishedEvent(copy: CreateDraft, id: string, { userMessage }: BackendError) {
    showAppAlert(userMessage, undefined, [
      { text: t('forms.leave.stay'), style: 'cancel' },
      {
        text: t('common.viewEvent'),
        onPress() {
          useCreateFlowStore.getState().takeUnsent((draft) => isSameDraft(draft, copy));
          onStored();
          router.replace({ pathname: '/event/[id]', params: { id } });
        },
      },
    ]);
  }

  const publish = () =>
    store('publish', async (event) => {
      const result = await publishDraft({
        draft: event,
        send: (sent) => publishEventDraft(event, sent),
        isInSight,
        reopen,
      });
      if (!result) return;
      if (!result.ok) {
        const publishedId = findPublishedEvent(result.error);
        return publishedId
          ? offerPublishedEvent(event, publishedId, result.error)
          : report(toProblem(result.error));
      }
      useCreatePublishOutcomeStore.getState().setOutcome(result.data);
      onStored();
      router.replace('/create/success');
    });

  const save = () =>
    store('save', async (event) => {
      const result = await sendDraft({
        draft: event,
        send: (sent) => saveEventDraft(event, sent),
        isInSight,
        describe: () => CREATE_PUBLISH_SUCCESS_COPY.bodyDraftSaved,
        reopen,
      });
      if (!result) return;
      if (!result.ok) return report(toProblem(result.error));
      onStored();
      router.dismissTo('/create/manage');
    });

  return { draft, edit, problem, check, publish, save, running };
}
