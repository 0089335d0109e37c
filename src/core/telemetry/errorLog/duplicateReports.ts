/*
 * Decides whether an error repeats one that was accepted a short while ago. isDuplicateError also
 * records the accepted error, so it must be called only once per report.
 */
import { connectivityMessageFromUnknown, isLostRequestMessage } from '../../backend/connectivity';
import { MINUTE_MS } from '../../time/durations';
import type { RuntimeError } from '../runtimeError';

const ORDINARY_WINDOW_MS = MINUTE_MS;
/** An error from a lost connection is reported again only after this time, because one outage causes many errors. */
const TRANSIENT_WINDOW_MS = 10 * MINUTE_MS;
const PRUNE_ABOVE = 200;

const acceptedAt = new Map<string, number>();

function isTransientNetworkEnvelope({ code, message, cause }: RuntimeError): boolean {
  return (
    (code === 'NETWORK_ERROR' || code === 'SUPABASE_ERROR') &&
    isLostRequestMessage(`${message} ${connectivityMessageFromUnknown(cause)}`)
  );
}

export function isDuplicateError(error: RuntimeError): boolean {
  const { code, message, context } = error;
  const key = [code, message, context?.feature, context?.source, context?.action].join('::');
  const now = Date.now();
  const windowMs = isTransientNetworkEnvelope(error) ? TRANSIENT_WINDOW_MS : ORDINARY_WINDOW_MS;
  // A key that was never accepted gives an infinite age and passes. Duplicates don't renew the
  // time, so a steadily repeated ordinary error passes about once a minute.
  if (now - (acceptedAt.get(key) ?? -Infinity) < windowMs) return true;

  if (acceptedAt.size > PRUNE_ABOVE) {
    for (const [oldKey, time] of acceptedAt) {
      // Only entries older than the longest window go, since the others can still block a repeat.
      if (now - time > TRANSIENT_WINDOW_MS) acceptedAt.delete(oldKey);
    }
  }
  acceptedAt.set(key, now);
  return false;
}
