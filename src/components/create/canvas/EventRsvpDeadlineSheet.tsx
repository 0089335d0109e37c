import { useState } from 'react';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { SwitchRow } from '@design/forms/SwitchRow';
import { BottomSheet, SheetContent } from '@design/overlays/BottomSheet';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { composeCreateRsvpDeadline, parseCreateRsvpDeadline } from '@/domain/create/rsvpDeadline';
import { getTimezoneLabelOn } from '@/domain/create/scheduleLabels';

import { MonthCalendar } from '../form/MonthCalendar';
import { TimeWheels } from '../form/TimeWheels';

interface EventRsvpDeadlineSheetProps {
  visible: boolean;
  value: string;
  eventDate: string;
  eventTime: string;
  timeZone: string;
  /** Called with an empty string for no deadline. */
  onDone: (deadline: string) => void;
  onClose: () => void;
}

export function EventRsvpDeadlineSheet({ visible, onClose, ...props }: EventRsvpDeadlineSheetProps) {
  const { t } = useAppTranslation();
  return (
    <BottomSheet
      visible={visible}
      title={t('create.rsvpSheet.title')}
      onClose={onClose}
      scroll={false}
      testID="event-rsvp-sheet"
    >
      <DeadlineForm {...props} />
    </BottomSheet>
  );
}

function DeadlineForm({
  value,
  eventDate,
  eventTime,
  timeZone,
  onDone,
}: Omit<EventRsvpDeadlineSheetProps, 'visible' | 'onClose'>) {
  const { t } = useAppTranslation();
  const [{ date, time }, setDeadline] = useState(() => {
    const stored = parseCreateRsvpDeadline(value);
    return stored.date ? stored : { date: eventDate, time: undefined };
  });

  return (
    <SheetContent
      footer={
        <>
          <OvActionButton
            label={t('common.done')}
            onPress={() => onDone(composeCreateRsvpDeadline({ date, time }))}
            testID="event-rsvp-done"
          />
          <GhostButton label={t('create.rsvpSheet.none')} onPress={() => onDone('')} />
        </>
      }
    >
      <Text variant="supporting" color="v3TextSecondary">
        {t('create.rsvpSheet.hint', { zone: getTimezoneLabelOn(date, time, timeZone) })}
      </Text>
      <MonthCalendar value={date} timeZone={timeZone} onChange={(day) => setDeadline({ date: day, time })} />
      <SwitchRow
        title={t('create.rsvpSheet.withTime')}
        value={time !== undefined}
        onValueChange={(isOn) => setDeadline({ date, time: isOn ? eventTime : undefined })}
        testID="event-rsvp-time"
      />
      {time !== undefined && (
        <TimeWheels value={time} onChange={(next) => setDeadline({ date, time: next })} />
      )}
    </SheetContent>
  );
}
