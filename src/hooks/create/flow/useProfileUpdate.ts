import { useIsFocused, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import type { CreateDraft } from '@/domain/create/createDraft';
import { buildInitialDraft } from '@/domain/create/initialDraft';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useInSight } from '@/hooks/shell/useInSight';
import { publishUpdateAsEntity } from '@/stores/create/publishing/postUpdates';
import { publishDraft } from '@/stores/create/publishing/sendDraft';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

const beginUpdate = (): CreateDraft => ({ ...buildInitialDraft(), publishKind: 'pulse_post' });

export function useProfileUpdate(entity: { id: string; entityType: string }, onPublished: () => void) {
  const router = useRouter();
  const isScreenInSight = useInSight();
  const isFocused = useIsFocused();
  const isOpen = useRef(false);
  const [isShown, setShown] = useState(false);
  const [draft, setDraft] = useState(beginUpdate);
  const [error, setError] = useState<string>();
  const { running, attempt } = useSingleAttempt<'publish'>();
  const isBusy = running !== null;
  const body = draft.description;
  const eventIds = draft.profileUpdate?.eventIds ?? [];
  // Leaving is safe while the update is being sent. Sending doesn't need this screen.
  useLeaveGuard(body.trim() !== '' && !isBusy);

  const isOwn = (other: CreateDraft) => other.profileUpdate?.entityId === entity.id;
  function show(isWanted: boolean) {
    isOpen.current = isWanted;
    setShown(isWanted);
  }

  function showUpdate() {
    const unsent = !body.trim() && useCreateFlowStore.getState().takeUnsent(isOwn);
    if (unsent) setDraft(unsent);
    show(true);
  }
  const isReopened = useCreateFlowStore((flow) => isOwn(flow.draft)) && isFocused && !isBusy;
  const reopen = useEffectEvent(showUpdate);
  useEffect(() => {
    if (isReopened) void useCreateFlowStore.getState().hydrate().then(reopen);
  }, [isReopened]);

  const publish = () =>
    attempt('publish', async () => {
      setError(undefined);
      const update = { entityId: entity.id, eventIds };
      const result = await publishDraft({
        draft: { ...draft, profileUpdate: update },
        send: (number) => publishUpdateAsEntity(draft, update, number),
        isInSight: () => isOpen.current && isScreenInSight(),
        reopen: () =>
          router.navigate({
            pathname: '/entity/[type]/[key]',
            params: { type: entity.entityType, key: entity.id },
          }),
      });
      if (result && !result.ok) return setError(result.error.userMessage);
      setDraft(beginUpdate());
      show(false);
      return onPublished();
    });

  return {
    isShown,
    isBusy,
    error,
    body,
    eventIds,
    open: () => void useCreateFlowStore.getState().hydrate().then(showUpdate),
    close: () => show(false),
    changeBody: (description: string) => setDraft((last) => ({ ...last, description })),
    changeEvents: (chosen: string[]) =>
      setDraft((last) => ({ ...last, profileUpdate: { entityId: entity.id, eventIds: chosen } })),
    publish: () => void publish(),
  };
}
