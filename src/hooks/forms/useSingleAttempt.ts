import { useCallback, useRef, useState } from 'react';

/** Runs one action at a time. A press during a running action is ignored, even before the next render. */
export function useSingleAttempt<Kind extends string>() {
  const [running, setRunning] = useState<Kind | null>(null);
  const isRunning = useRef(false);

  const attempt = useCallback(async (kind: Kind, work: () => Promise<void>) => {
    if (isRunning.current) return;
    isRunning.current = true;
    setRunning(kind);
    try {
      await work();
    } finally {
      isRunning.current = false;
      setRunning(null);
    }
  }, []);

  return { running, attempt };
}
