import { useSyncExternalStore } from 'react';

import { Text, type TextProps } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatRelativeTime } from '@/core/format/dateText';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';

/** How long ago something was posted. It follows the clock, wherever it stands. */
export function RelativeTime({ since, ...props }: TextProps & { since: string }) {
  useAppTranslation();
  return (
    <Text variant="metadata" color="v3TextMuted" {...props}>
      {useSyncExternalStore(subscribeToMinuteTicks, () => formatRelativeTime(since))}
    </Text>
  );
}
