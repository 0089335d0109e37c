import { t } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';

import { trimToNull } from '@/core/text/trim';
import {
  type EventSocialSignal,
  MIN_EVENT_SOCIAL_SIGNAL_SCORE,
} from '@/domain/ranking/signals/socialSignals';

export function isRenderableEventSocialSignal(signal: EventSocialSignal | null | undefined): boolean {
  return signal != null && signal.signalScore >= MIN_EVENT_SOCIAL_SIGNAL_SCORE;
}

export function formatEventSocialSignalReason({
  trendingLabel,
  mentionCount24h,
}: EventSocialSignal): string | null {
  const mentions =
    mentionCount24h > 0 ? t('events.externalSignal.mentions', { count: Math.round(mentionCount24h) }) : null;
  return translateKnownCopy(trimToNull(trendingLabel), t) ?? mentions;
}
