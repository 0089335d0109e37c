import { StyleSheet, View } from 'react-native';

import { DateTimeField } from '@design/forms/DateTimeField';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { CreateDraft } from '@/domain/create/createDraft';
import { moveStart } from '@/domain/create/when/eventWhen';

interface CreateScheduleFieldsProps {
  draft: Pick<CreateDraft, 'date' | 'startTime' | 'endTime'>;
  hint?: string;
  onChange: (patch: Partial<CreateDraft>) => void;
}

/** The event's date and times, in the time zone that `resolveVenueTimeZone` returns. */
export function CreateScheduleFields({ draft, hint, onChange }: CreateScheduleFieldsProps) {
  const { t } = useAppTranslation();
  const { date, startTime, endTime } = draft;
  return (
    <View style={styles.fields}>
      <DateTimeField
        mode="date"
        label={t('create.builder.date')}
        hint={hint}
        value={date || null}
        onChange={(day) => onChange({ date: day })}
        testID="create-date"
      />
      <View style={styles.row}>
        <DateTimeField
          mode="time"
          icon={undefined}
          label={t('create.builder.start')}
          value={startTime || null}
          onChange={(nextStartTime) => onChange(moveStart(draft, nextStartTime))}
          style={styles.half}
          testID="create-start-time"
        />
        <DateTimeField
          mode="time"
          icon={undefined}
          label={t('create.builder.endTime')}
          value={endTime || null}
          onChange={(time) => onChange({ endTime: time })}
          style={styles.half}
          testID="create-end-time"
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  fields: { gap: 12 },
  row: { flexDirection: 'row', gap: 12 },
  half: { flex: 1 },
});
