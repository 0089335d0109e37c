import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { dmMediaUrlNeedsSigning, resolveDmMediaPlayableUrl } from '@/services/messages/playableMediaUrl';

/** Null until the address is signed, or if that fails. */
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
