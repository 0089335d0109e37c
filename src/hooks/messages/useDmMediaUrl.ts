import { useEffect, useState } from 'react';

import { dmMediaUrlNeedsSigning, resolveDmMediaPlayableUrl } from '@/services/messages/playableMediaUrl';

/** A stored photo's address in a form that can be shown; null until it is signed, or when it cannot be. */
export function useDmMediaUrl(
  mediaUrl: string | null | undefined,
  storagePath?: string | null,
): string | null {
  const needsSigning = dmMediaUrlNeedsSigning(mediaUrl, storagePath);
  const [signedUrl, setSignedUrl] = useState<string | null>(null);

  useEffect(() => {
    if (!needsSigning) return undefined;
    let isCurrent = true;
    void resolveDmMediaPlayableUrl(mediaUrl, { storagePath }).then((url) => {
      if (isCurrent) setSignedUrl(url);
    });
    return () => {
      isCurrent = false;
    };
  }, [mediaUrl, storagePath, needsSigning]);

  return needsSigning ? signedUrl : (mediaUrl ?? null);
}
