import { isTransientTransportError } from '@/core/backend/transientRetry';
import { logFeatureEvent } from '@/core/telemetry/featureLog';

export function logEventSaveFailure(
  action: 'hydrate' | 'save' | 'unsave',
  userId: string,
  error: { message: string },
): void {
  logFeatureEvent({
    feature: 'event-save',
    event: 'NOTIFICATION_SAVE_ERROR',
    level: isTransientTransportError(error) ? 'warn' : 'error',
    data: { notificationId: null, userId, action, errorMessage: error.message },
  });
}
