import { subscribeToReturnAfterAbsence } from '@/core/realtime/foreground';
import { reconnectChannels } from '@/core/realtime/sharedChannels';
import { SECOND_MS } from '@/core/time/durations';

/**
 * After this time in the background, a phone may have cut the connection. The client itself would need almost a minute
 * to notice.
 */
const ABSENCE_MS = 20 * SECOND_MS;

export function reconnectOnReturn(): () => void {
  return subscribeToReturnAfterAbsence(() => void reconnectChannels(), ABSENCE_MS);
}
