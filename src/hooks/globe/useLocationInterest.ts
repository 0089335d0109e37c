import { useEffect, useState } from 'react';

import { useAuthSessionStore } from '@/core/session/sessionStore';
import { isMapLocationInterested, toggleMapLocationInterest } from '@/services/map/locationInterests';

import { useSessionOwnerId } from '../auth/useSessionOwnerId';
import { useSingleAttempt } from '../forms/useSingleAttempt';

type InterestKind = Parameters<typeof toggleMapLocationInterest>[0];
type InterestState = { enabled: boolean; status: 'loading' | 'ready' | 'saving' | 'error' };

const LOADING: InterestState = { enabled: false, status: 'loading' };

/** Whether the member follows a city, or wants to hear when a country becomes available. */
export function useLocationInterest(kind: InterestKind, key: string, enabled = true) {
  const ownerId = useSessionOwnerId();
  const isRecovering = useAuthSessionStore(({ session }) => session.resolution === 'recovering');
  const [retries, setRetries] = useState(0);
  const [held, setHeld] = useState<InterestState & { identity: string }>();
  const { running, attempt } = useSingleAttempt<'toggle'>();

  const identity = enabled && !isRecovering ? [ownerId, kind, key, retries].join(':') : null;
  const state = held?.identity === identity ? held : LOADING;

  useEffect(() => {
    if (!identity) return undefined;
    let isCurrent = true;
    isMapLocationInterested(kind, key).then(
      (isHeld) => isCurrent && setHeld({ identity, enabled: isHeld, status: 'ready' }),
      () => isCurrent && setHeld({ identity, enabled: false, status: 'error' }),
    );
    return () => {
      isCurrent = false;
    };
  }, [identity, kind, key]);

  const toggle = () =>
    attempt('toggle', async () => {
      if (state.status !== 'ready') return;
      const show = (change: Partial<InterestState>) =>
        setHeld((current) => (current?.identity === identity ? { ...current, ...change } : current));

      show({ status: 'saving' });
      await toggleMapLocationInterest(kind, key).then(
        (isHeld) => show({ enabled: isHeld, status: 'ready' }),
        () => show({ status: 'error' }),
      );
    });

  function retry() {
    if (!running) setRetries(retries + 1);
  }

  return {
    enabled: state.enabled,
    status: state.status,
    writePending: state.status === 'saving',
    toggle,
    retry,
  };
}

export function useCountryNotifyInterest(country: string, enabled = true) {
  return useLocationInterest('notify_country', country, enabled);
}
