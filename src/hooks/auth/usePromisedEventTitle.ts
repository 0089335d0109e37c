import { useEffect, useState } from 'react';

import { readPromisedEventTitle } from '@/domain/auth/pendingAction';
import { getPendingAuthAction } from '@/services/auth/resume/pendingActions';

/** The event that a guest came from to sign in. */
export function usePromisedEventTitle(): string | undefined {
  const [title, setTitle] = useState<string>();

  useEffect(() => {
    let isCurrent = true;
    void getPendingAuthAction().then((action) => {
      if (isCurrent) setTitle(readPromisedEventTitle(action));
    });
    return () => {
      isCurrent = false;
    };
  }, []);

  return title;
}
