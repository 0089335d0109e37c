import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { resolveFormatterLocale } from '@/core/format/dateText';
import { currentTime } from '@/core/time/clock';
import { parseClockFields, readClockFields } from '@/core/time/clockFields';
import { HOUR_MS, MINUTE_MS } from '@/core/time/durations';
import { clamp } from '@/core/values/numbers';
import { showAppAlert } from '@/platform/feedback/alerts';
import { DatePicker, isDatePickerDialog } from '@/platform/pickers/DatePicker';
import { TimePicker } from '@/platform/pickers/TimePicker';

import { OvActionButton } from '../buttons/OvActionButton';
import { BottomSheet } from '../overlays/BottomSheet';
import { LiveText } from '../states/LiveRegion';
import { useTheme } from '../theme/theme';
import { type DateTimeChoice, findForeignPlace, formatChoice, timeZoneOf, toInstant } from './dateTimeChoice';

type DateTimeSheetProps = DateTimeChoice & {
  visible: boolean;
  title: string;
  onCancel: () => void;
  testID?: string;
};

/** On Android, this opens the system's own dialogs instead of a sheet. A `datetime` needs two, one after the other. */
export function DateTimeSheet(props: DateTimeSheetProps) {
  const { t } = useAppTranslation();
  const { visible, title, onCancel, testID } = props;
  if (isDatePickerDialog) return visible ? <Pickers {...props} /> : null;

  const place = findForeignPlace(props);
  return (
    <BottomSheet
      visible={visible}
      title={title}
      subtitle={place ? t('forms.dateTime.zone', { place }) : undefined}
      onClose={onCancel}
      testID={testID}
    >
      <Pickers key={title} {...props} />
    </BottomSheet>
  );
}

/**
 * A stored value can be outside the limits. An iPhone's picker then shows the nearest allowed day, but doesn't report a
 * change. So the sheet starts from the nearest allowed value too.
 */
function resolveStart(choice: DateTimeChoice): number {
  const now = readClockFields(currentTime());
  const proposal = choice.mode === 'datetime' ? currentTime() + HOUR_MS : toInstant(now[choice.mode]);
  const start = toInstant(choice.value) ?? proposal ?? 0;
  return clamp(start, toInstant(choice.minimum) ?? -Infinity, toInstant(choice.maximum) ?? Infinity);
}

function Pickers(props: DateTimeSheetProps) {
  const { mode, title, onCancel } = props;
  const { t, language } = useAppTranslation();
  const { scheme, colors } = useTheme();
  const timeZone = timeZoneOf(props);
  const [fields, setFields] = useState(() => readClockFields(resolveStart(props), timeZone));
  const [isDialogForTime, setDialogForTime] = useState(mode === 'time');

  const minimum = toInstant(props.minimum);
  const maximum = toInstant(props.maximum);
  const dayOf = (limit: number | null) =>
    limit === null ? undefined : readClockFields(limit, timeZone).date;

  function findProblem(picked: number | null): string | null {
    // A browser's field has no value while it is empty or half typed.
    if (!fields.date || !fields.time) return t('forms.dateTime.incomplete');
    if (picked === null) return t('forms.dateTime.skipped');
    // Pickers have no seconds, so accept the minute that contains the limit.
    if (minimum !== null && picked + MINUTE_MS <= minimum)
      return t('forms.dateTime.tooEarly', { limit: formatChoice(props, minimum, language) });
    if (maximum !== null && picked > maximum)
      return t('forms.dateTime.tooLate', { limit: formatChoice(props, maximum, language) });
    return null;
  }

  function finish(chosen: typeof fields) {
    const picked = parseClockFields(chosen, timeZone);
    const problem = findProblem(picked);
    if (problem) showAppAlert(title, problem);
    if (picked === null || problem) return onCancel();
    if (props.mode === 'datetime') props.onChange(picked);
    else props.onChange(chosen[props.mode]);
  }

  function change(patch: Partial<typeof fields>) {
    const changed = { ...fields, ...patch };
    setFields(changed);
    if (!isDatePickerDialog) return;
    if (mode === 'datetime' && !isDialogForTime) setDialogForTime(true);
    else finish(changed);
  }

  const picker = {
    locale: resolveFormatterLocale(language),
    scheme,
    textColor: colors.v3Text,
    onDismiss: onCancel,
  };
  const datePicker = mode !== 'time' && (
    <DatePicker
      {...picker}
      label={mode === 'date' ? title : t('forms.dateTime.date')}
      value={fields.date}
      minimumDate={dayOf(minimum)}
      maximumDate={dayOf(maximum)}
      onChange={(date) => change({ date })}
    />
  );
  const timePicker = mode !== 'date' && (
    <TimePicker
      {...picker}
      label={mode === 'time' ? title : t('forms.dateTime.time')}
      value={fields.time}
      onChange={(time) => change({ time })}
    />
  );
  if (isDatePickerDialog) return isDialogForTime ? timePicker : datePicker;

  const picked = parseClockFields(fields, timeZone);
  const problem = findProblem(picked);
  return (
    <>
      {datePicker}
      {timePicker}
      {problem ? (
        <LiveText role="alert" variant="supporting" color="createError">
          {problem}
        </LiveText>
      ) : null}
      <View style={styles.actions}>
        <OvActionButton
          label={t('common.cancel')}
          tone="secondary"
          onPress={onCancel}
          style={styles.action}
        />
        <OvActionButton
          label={t('common.done')}
          disabled={picked === null || problem !== null}
          onPress={() => finish(fields)}
          style={styles.action}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', gap: 12, marginTop: 4 },
  action: { flex: 1 },
});
