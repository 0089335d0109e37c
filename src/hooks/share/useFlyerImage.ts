import { useEffect, useState } from 'react';

const IMAGE_LOAD_TIMEOUT_MS = 6000;

type ImageStatus = 'loading' | 'loaded' | 'failed';

/** A slow picture counts as failed, so that the member can share the flyer without it. */
export function useFlyerImage(uri: string | null) {
  const [settled, setSettled] = useState<{ uri: string | null; status: ImageStatus }>({
    uri: null,
    status: 'failed',
  });
  const pendingStatus = uri ? 'loading' : 'failed';
  const status = settled.uri === uri ? settled.status : pendingStatus;

  useEffect(() => {
    if (status !== 'loading') return undefined;
    const timer = setTimeout(() => setSettled({ uri, status: 'failed' }), IMAGE_LOAD_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [status, uri]);

  return {
    status,
    onLoad: () => setSettled((current) => (current.uri === uri ? current : { uri, status: 'loaded' })),
    onError: () => setSettled({ uri, status: 'failed' }),
  };
}
