import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useTheme } from '@design/theme/theme';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatAppDateTime, resolveFormatterLocale } from '@/core/format/dateText';
import { HOUR_MS } from '@/core/time/durations';
import { getDefaultDeviceTimeZone } from '@/core/time/zones';
import {
  type MeetingFields,
  parseLocalMeetingFields,
  toLocalMeetingFields,
} from '@/domain/event-room/meetingTime';
import { DatePicker, isDatePickerDialog } from '@/platform/pickers/DatePicker';
import { TimePicker } from '@/platform/pickers/TimePicker';

const SHOWN_FIELDS = {
  weekday: 'short',
  month: 'short',
  day: 'numeric',
  hour: 'numeric',
  minute: '2-digit',
} as const;

type MeetingTimeFieldProps = {
  value: number | null;
  onChange: (value: number | null) => void;
  disabled?: boolean;
};

export function EventPlanMeetingTimeField({ value, onChange, disabled }: MeetingTimeFieldProps) {
  const { t, language } = useAppTranslation();
  const { scheme, colors } = useTheme();
  const [fields, setFields] = useState<MeetingFields>({ date: '', time: '' });
  // Dialogs ask for the day and then the time; a sheet shows both.
  const [step, setStep] = useState<'date' | 'time' | null>(null);
  const close = () => setStep(null);

  function open() {
    setFields(toLocalMeetingFields(new Date(value ?? Date.now() + HOUR_MS)));
    setStep('date');
  }

  function confirm({ date, time }: MeetingFields) {
    const picked = parseLocalMeetingFields(date, time);
    if (picked) onChange(picked.getTime());
    close();
  }

  function pickDate(date: string) {
    setFields({ ...fields, date });
    setStep('time');
  }

  const picker = {
    locale: resolveFormatterLocale(language),
    scheme,
    textColor: colors.v3Text,
    onDismiss: close,
  };
  const datePicker = (
    <DatePicker {...picker} label={t('eventRoom.plans.date')} value={fields.date} onChange={pickDate} />
  );
  const timePicker = (
    <TimePicker
      {...picker}
      label={t('eventRoom.plans.time')}
      value={fields.time}
      onChange={(time) => (isDatePickerDialog ? confirm : setFields)({ ...fields, time })}
    />
  );

  return (
    <View>
      <Text variant="label" color="v3TextSecondary">
        {t('events.eventRoomPlanTimeFieldLabel')}
      </Text>
      <ListRow
        icon="calendar-outline"
        title={formatAppDateTime(value, SHOWN_FIELDS, language) || t('events.eventRoomPlanNoMeetingTime')}
        trailing={
          <Text variant="label" color="v3Accent">
            {t('events.eventRoomPlanChooseTime')}
          </Text>
        }
        disabled={disabled}
        onPress={open}
      />
      <Text variant="metadata" color="v3TextMuted">
        {t('events.eventRoomPlanDeviceTimeZone', {
          timeZone: getDefaultDeviceTimeZone().replaceAll('_', ' '),
        })}
      </Text>
      {value !== null && (
        <GhostButton
          label={t('events.eventRoomPlanRemoveTime')}
          disabled={disabled}
          onPress={() => onChange(null)}
        />
      )}

      {isDatePickerDialog ? (
        step && { date: datePicker, time: timePicker }[step]
      ) : (
        <BottomSheet
          visible={step !== null}
          onClose={close}
          title={t('eventRoom.plans.when')}
          footer={
            <OvActionButton
              label={t('common.done')}
              disabled={!parseLocalMeetingFields(fields.date, fields.time)}
              onPress={() => confirm(fields)}
            />
          }
        >
          <View style={styles.pickers}>
            {datePicker}
            {timePicker}
          </View>
        </BottomSheet>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ pickers: { gap: 12 } });
