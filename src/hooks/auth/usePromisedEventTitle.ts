import { useEffect, useState } from 'react';

import { readPromisedEventTitle } from '@/domain/auth/pendingAction';
import { getPendingAuthAction } from '@/services/auth/resume/pendingActions';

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
