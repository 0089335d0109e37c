import { useRouter } from 'expo-router';
import { useState } from 'react';

import { useEventCanvas } from '@/hooks/create/canvas/useEventCanvas';

/** Closes all steps after the event has been stored, so that the member can't go back to them. */
export function useFlowPublish() {
  const router = useRouter();
  const [error, setError] = useState<string | null>(null);
  const { check, publish, save, running } = useEventCanvas({
    onProblem: ({ message }) => setError(message),
    onStored() {
      if (router.canDismiss()) router.dismissAll();
    },
  });

  const whenReady = (store: () => Promise<unknown>) => () => {
    setError(null);
    if (check()) void store();
  };
  return { error, isBusy: running !== null, publish: whenReady(publish), save: whenReady(save) };
}
