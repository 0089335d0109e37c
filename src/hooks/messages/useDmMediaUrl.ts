import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { dmMediaUrlNeedsSigning, resolveDmMediaPlayableUrl } from '@/services/messages/playableMediaUrl';

/** A stored photo's address in a form that can be shown; null until it is signed, or when it cannot be. */
export function useDmMediaUrl(
  mediaUrl: string | null | undefined,
  storagePath?: string | null,
): string | null {
  const needsSigning = dmMediaUrlNeedsSigning(mediaUrl, storagePath);
  const signed = useScopedValue(needsSigning ? JSON.stringify([mediaUrl, storagePath]) : null, () =>
    resolveDmMediaPlayableUrl(mediaUrl, { storagePath }),
  );
  return (needsSigning ? signed.value : mediaUrl) ?? null;
}
