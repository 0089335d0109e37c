/*
 * Asks for a new start for a postponed event, in the event's own time zone.
 */
import { useState } from 'react';

import { DateTimeSheet } from '@design/forms/DateTimeSheet';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { currentTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';

interface PostponeSheetProps {
  event: ManagedEvent;
  /**
   * Null means that the user cancelled.
   */
  onNewStart: (startMs: number | null) => void;
}

export function PostponeSheet({ event, onNewStart }: PostponeSheetProps) {
  const { t } = useAppTranslation();
  // The function itself is passed, so React calls it once on mount and the minimum doesn't move
  // while the sheet is open.
  const [openedAt] = useState(currentTime);
  // An event in 3 days can't move earlier and is offered day 4. With a past or unreadable start,
  // the limit is the opening time.
  const earliest = Math.max(openedAt, parseInstant(event.startTime) ?? 0);

  return (
    <DateTimeSheet
      visible
      mode="datetime"
      title={t('create.manage.newStart')}
      timeZone={resolveEventTimeZone(event)}
      value={earliest + DAY_MS}
      minimum={earliest}
      onChange={onNewStart}
      onCancel={() => onNewStart(null)}
      testID="postpone-event"
    />
  );
}
