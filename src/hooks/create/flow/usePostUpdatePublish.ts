import { useRouter } from 'expo-router';
import { useState } from 'react';

import { t } from '@i18n/i18n';

import type { CreateDraft } from '@/domain/create/createDraft';
import { findPostUpdateProblem, isWorldCupPostUpdateCreate } from '@/domain/create/publish/postUpdate';
import { resolveEntityUpdateReadiness } from '@/domain/following/entityUpdates';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useInSight } from '@/hooks/shell/useInSight';
import { useActingIdentityStore, useActiveIdentity } from '@/stores/auth/useActingIdentityStore';
import { publishUpdateAsEntity, publishUpdateAsPerson } from '@/stores/create/publishing/postUpdates';
import { publishDraft } from '@/stores/create/publishing/sendDraft';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';
import { useCreatePublishOutcomeStore } from '@/stores/create/useCreatePublishOutcomeStore';

export function usePostUpdatePublish() {
  const router = useRouter();
  const { requireAuthAction } = useRequireAuthAction();
  const { running, attempt } = useSingleAttempt<'publish'>();
  const isInSight = useInSight();
  const [error, setError] = useState<string | null>(null);
  const identity = useActiveIdentity();

  async function publish(send: typeof publishUpdateAsPerson) {
    const { draft } = useCreateFlowStore.getState();
    const path = isWorldCupPostUpdateCreate(draft) ? '/create/world-cup/post-update' : '/create/post-update';

    const result = await publishDraft({
      draft,
      send: (...attempt) => send(draft, ...attempt),
      isInSight,
      reopen: () => router.push(path),
    });
    if (!result) return;
    if (!result.ok) return setError(result.error.userMessage);
    useCreatePublishOutcomeStore.getState().setOutcome(result.data);
    router.replace('/create/success');
  }

  function post(problem: string | null, work: Parameters<typeof publish>[0]) {
    setError(problem);
    if (problem) return;
    void attempt('publish', async () => {
      await requireAuthAction(
        async () => {
          const isSameIdentity = useActingIdentityStore.getState().activeKey === identity.key;
          if (isSameIdentity) await publish(work);
          else setError(t('create.postUpdate.identityChanged'));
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
      // The update was written for a profile that the member no longer has. So let them check it first, because an
      // update of their own has other readers.
      const isForProfile = Boolean(draft.linkedEventEntityId);
      if (isForProfile) useCreateFlowStore.getState().setPostContext({ type: 'city_only' });
      post(
        isForProfile ? t('create.postUpdate.identityChanged') : findPostUpdateProblem(draft),
        publishUpdateAsPerson,
      );
    },

    /** The update must link an event that credits the profile. It can't have a photo or video. */
    publishAsEntity(draft: CreateDraft, entityId: string) {
      const { hint = null, eventId } = resolveEntityUpdateReadiness({
        body: draft.description,
        eventId: draft.linkedEventId,
        currentEntityId: entityId,
        linkedEventEntityId: draft.linkedEventEntityId,
      });
      post(hint, (sent, number) =>
        publishUpdateAsEntity(sent, { entityId, eventIds: eventId ? [eventId] : [] }, number),
      );
    },
  };
}
