import { useRouter } from 'expo-router';
import { useState } from 'react';

import { t } from '@i18n/i18n';

import { trackCreateCompleted } from '@/core/analytics/events';
import { captureAccount } from '@/core/session/account';
import type { CreateDraft } from '@/domain/create/createDraft';
import { findPostUpdateProblem, isWorldCupPostUpdateCreate } from '@/domain/create/publish/postUpdate';
import type { CreatePublishOutcome } from '@/domain/create/publish/publishOutcome';
import { resolveEntityUpdateReadiness } from '@/domain/following/entityUpdates';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useCreatePublishAttemptId } from '@/hooks/forms/useCreatePublishAttemptId';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { publishPromoterUpdate } from '@/services/professional/promoterUpdates';
import { useActingIdentityStore, useActiveIdentity } from '@/stores/auth/useActingIdentityStore';
import { attemptPublication } from '@/stores/create/publishing/attemptPublication';
import { publishPostUpdateFromCreate } from '@/stores/create/publishPostUpdate';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';
import { useCreatePublishOutcomeStore } from '@/stores/create/useCreatePublishOutcomeStore';

/** An event, and the profile out of whose list it was chosen. */
export type AttachedEvent = { eventId: string; entityId: string };

/** Posts an update as whoever the member acts as, and leaves for the screen that tells so. */
export function usePostUpdatePublish() {
  const router = useRouter();
  const { requireAuthAction } = useRequireAuthAction();
  const { running, attempt } = useSingleAttempt<'publish'>();
  const attemptId = useCreatePublishAttemptId();
  const [error, setError] = useState<string | null>(null);
  const identity = useActiveIdentity();

  function finish(draft: CreateDraft, outcome: Partial<CreatePublishOutcome>) {
    const untitled = isWorldCupPostUpdateCreate(draft) ? 'supporterUpdatePosted' : 'posted';
    trackCreateCompleted(true);
    useCreatePublishOutcomeStore.getState().setOutcome({
      title: draft.title.trim() || t(`create.postUpdate.${untitled}`),
      serverStatus: 'synced',
      publishKind: 'pulse_post',
      ...outcome,
    });
    attemptId.clear();
    useCreateFlowStore.getState().resetDraft();
    router.replace('/create/success');
  }

  /** The identity may change while a guest signs in. */
  function post(problem: string | null, work: () => Promise<string | null>) {
    setError(problem);
    if (problem) return;
    void attempt('publish', async () => {
      await requireAuthAction(
        async () => {
          const isSameIdentity = useActingIdentityStore.getState().activeKey === identity.key;
          setError(isSameIdentity ? await work() : t('create.postUpdate.identityChanged'));
        },
        { actionType: 'create_event', message: t('create.actions.post_update.authMessage') },
      );
    });
  }

  return {
    error,
    clearError: () => setError(null),
    isPublishing: running !== null,

    publishAsPerson(draft: CreateDraft) {
      post(findPostUpdateProblem(draft), async () => {
        const account = captureAccount();
        const result = await publishPostUpdateFromCreate({
          ...draft,
          clientPublishId: attemptId.peekOrCreate(),
        });
        if (!account.isCurrent()) return null;
        if (!result.ok) return result.error.userMessage;
        const { postId: serverPostId, assetId } = result.data;
        finish(draft, {
          serverPostId,
          postVisibility: draft.visibility,
          // A picture is looked at first.
          promotable:
            draft.visibility === 'public' && !assetId
              ? { contentType: 'post_update', contentId: serverPostId }
              : undefined,
          creatorMediaAssetId: assetId,
          creatorMediaAssetStatus: assetId ? 'queued' : undefined,
        });
        return null;
      });
    },

    /** A profile's update carries only its text, and one event that the profile is credited with. */
    publishAsEntity(draft: CreateDraft, entityId: string, attached: AttachedEvent | undefined) {
      const { hint = null, eventId } = resolveEntityUpdateReadiness({
        body: draft.description,
        eventId: attached?.eventId,
        currentEntityId: entityId,
        linkedEventEntityId: attached?.entityId,
      });
      post(hint, async () => {
        const account = captureAccount();
        const eventIds = eventId ? [eventId] : [];
        const result = await attemptPublication(attemptId.peekOrCreate(), (sent) =>
          publishPromoterUpdate({ entityId, body: draft.description, eventIds }, sent),
        );
        if (!account.isCurrent()) return null;
        if (!result.ok) return result.error.userMessage;
        finish(draft, {});
        return null;
      });
    },
  };
}
