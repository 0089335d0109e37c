import { subscribeToReturnAfterAbsence } from '@/core/realtime/foreground';
import { reconnectChannels } from '@/core/realtime/sharedChannels';
import { SECOND_MS } from '@/core/time/durations';

/** By then a phone may have cut the connection, which the client would notice only after most of a minute. */
const ABSENCE_MS = 20 * SECOND_MS;

/** Brings live updates back at once when someone returns to the app. Answers how to stop. */
export function reconnectOnReturn(): () => void {
  return subscribeToReturnAfterAbsence(() => void reconnectChannels(), ABSENCE_MS);
}
