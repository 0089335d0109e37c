import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { delay } from '@/core/async/timeout';
import { logPerfMetric } from '@/core/telemetry/perfMarks';
import {
  claimEventsFirstOpenRecovery,
  firstOpenRecoveryDelayMs,
  hasAttemptedEventsFirstOpenRecovery,
  type RecoveryTarget,
} from '@/domain/home/feed/firstOpenRecovery';

interface FirstOpen {
  scope: string;
  cityKey: string | null | undefined;
  target: RecoveryTarget | null;
  loadError: string | null;
  retry: (target: RecoveryTarget) => Promise<unknown>;
}

const METRIC = 'events_first_open_recovery';
const GUARD_MS = 8000;

export function useFirstOpenRecovery(open: FirstOpen): boolean {
  const { scope, target } = open;
  const [attempt, setAttempt] = useState({ scope: '', isRunning: false });
  const latest = useRef<FirstOpen | null>(null);
  useEffect(() => {
    latest.current = open;
    return () => {
      latest.current = null;
    };
  });

  const recover = useEffectEvent(async (source: RecoveryTarget) => {
    const { cityKey, loadError } = open;
    const startedAt = Date.now();
    const release = () => setAttempt((held) => (held.scope === scope ? { scope, isRunning: false } : held));
    const guard = setTimeout(release, GUARD_MS);
    setAttempt({ scope, isRunning: true });
    logPerfMetric(METRIC, { section: 'attempt', source, cityKey });

    await delay(firstOpenRecoveryDelayMs(loadError, source));
    const { current } = latest;
    if (current?.scope === scope && current.target === source)
      await current.retry(source).catch(() => undefined);

    clearTimeout(guard);
    logPerfMetric(METRIC, {
      section: 'request_settled',
      source,
      cityKey,
      durationMs: Date.now() - startedAt,
    });
    release();
  });

  useEffect(() => {
    if (!target) return undefined;
    const start = setTimeout(() => claimEventsFirstOpenRecovery(scope) && void recover(target), 0);
    return () => clearTimeout(start);
  }, [scope, target]);

  if (attempt.scope === scope) return attempt.isRunning;
  return target !== null && !hasAttemptedEventsFirstOpenRecovery(scope);
}
