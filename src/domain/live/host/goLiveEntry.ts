/*
 * Answers the questions that come up around starting a broadcast: whether this build offers it,
 * whether the host can publish now, how long it has run, and which permission is missing. The
 * answers carry translated text ready for display, together with reason codes that callers can
 * branch on. The functions are independent of each other and keep no state.
 */
import { CAMERA_COMPOSER_COPY, COMING_SOON_ALERT } from '@i18n/copy/create';
import { t } from '@i18n/i18n';

import { currentTime } from '@/core/time/clock';
import { SECOND_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';

/** The stored title of a broadcast that its host hasn't named. */
export const DEFAULT_LIVE_SESSION_TITLE = 'Live now';

/**
 * Callers must check the available flag before they can read a reason or text, because only the
 * unavailable form has them.
 */
export type LiveBroadcastEntryState =
  | { available: true }
  | {
      available: false;
      reasonCode: 'live_streaming_flag_off' | 'live_streaming_provider_not_ready';
      title: string;
      detail: string;
    };

export function resolveLiveBroadcastEntryState(build: {
  streamingEnabled: boolean;
  providerReady: boolean;
}): LiveBroadcastEntryState {
  // The flag is tested before the provider, so a build that lacks both reports the flag as the
  // reason.
  if (!build.streamingEnabled) {
    const { title, liveStreaming: detail } = COMING_SOON_ALERT;
    return { available: false, reasonCode: 'live_streaming_flag_off', title, detail };
  }
  if (build.providerReady) return { available: true };
  return {
    available: false,
    reasonCode: 'live_streaming_provider_not_ready',
    title: CAMERA_COMPOSER_COPY.liveServiceUnavailable,
    detail: t('create.liveHost.providerNotReady'),
  };
}

export type GeneralGoLiveReadiness = {
  canPublish: boolean;
  blockReason: 'resolving' | 'missing_city' | null;
  publishButtonLabel: string;
  inlineHint: string | null;
};

export function resolveGeneralGoLiveReadiness({
  isResolving = false,
  hasResolvableCity = true,
}: { isResolving?: boolean; hasResolvableCity?: boolean } = {}): GeneralGoLiveReadiness {
  // While the location is being resolved, the city answer isn't considered yet. So the host sees
  // the searching label rather than a request to choose a city.
  if (isResolving) {
    const publishButtonLabel = t('create.liveHost.findingLocation');
    return { canPublish: false, blockReason: 'resolving', publishButtonLabel, inlineHint: null };
  }
  return hasResolvableCity
    ? {
        canPublish: true,
        blockReason: null,
        publishButtonLabel: t('create.liveHost.startCamera'),
        inlineHint: null,
      }
    : {
        canPublish: false,
        blockReason: 'missing_city',
        publishButtonLabel: t('create.liveHost.chooseCity'),
        inlineHint: t('create.liveHost.chooseCityHint'),
      };
}

/** "03:07 live". After an hour, the minutes continue past 60. */
export function formatLiveElapsedLabel(startedAt: string | null | undefined, now = currentTime()): string {
  // A missing or unreadable start counts as now, which gives "00:00".
  const start = parseInstant(startedAt) ?? now;
  // A start in the future, for example because the device's clock is behind, would give a negative
  // time. It is held at 0.
  const seconds = Math.max(0, Math.floor((now - start) / SECOND_MS));
  // For 4507 seconds this gives 75 and 7, shown as "75:07". Padding sets a minimum of two digits,
  // so 100 minutes still appear in full.
  const time = [Math.floor(seconds / 60), seconds % 60]
    .map((part) => String(part).padStart(2, '0'))
    .join(':');
  return t('create.liveHost.elapsed', { time });
}

export function resolveGoLiveMediaPermissionMessage(reason: string): string {
  // Any reason other than a denied camera gets the microphone message.
  return t(reason === 'camera_denied' ? 'create.liveHost.cameraDenied' : 'create.liveHost.microphoneDenied');
}
