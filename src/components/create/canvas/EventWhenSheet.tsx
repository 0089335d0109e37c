import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { TextField } from '@design/forms/TextField';
import { BottomSheet, SheetContent } from '@design/overlays/BottomSheet';
import { InlineError } from '@design/states/InlineError';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { getTimezoneLabelOn } from '@/domain/create/scheduleLabels';
import { formatCreateWhenTimeLabel } from '@/domain/create/timeSlots';
import {
  buildDefaultWhen,
  type CreateWhenValue,
  finishWhen,
  formatCreateWhenSummary,
  moveStart,
  readTypedTime,
} from '@/domain/create/when/eventWhen';

import { MonthCalendar } from '../form/MonthCalendar';
import { TimeWheels } from '../form/TimeWheels';

interface EventWhenSheetProps {
  visible: boolean;
  value: CreateWhenValue;
  timeZone: string;
  /** True if `timeZone` is the host's own, because the venue's town is unknown. */
  isOwnZone: boolean;
  error?: string | null;
  onDone: (value: CreateWhenValue) => void;
  onClose: () => void;
}

export function EventWhenSheet({ visible, onClose, ...props }: EventWhenSheetProps) {
  const { t } = useAppTranslation();
  return (
    <BottomSheet
      visible={visible}
      title={t('create.whenSheet.title')}
      onClose={onClose}
      scroll={false}
      testID="event-when-sheet"
    >
      <WhenForm {...props} />
    </BottomSheet>
  );
}

function WhenForm({
  value,
  timeZone,
  isOwnZone,
  error = null,
  onDone,
}: Omit<EventWhenSheetProps, 'visible' | 'onClose'>) {
  const { t } = useAppTranslation();
  const [when, setWhen] = useState(value);
  /** The choice before the start that is being typed. A half-typed start, such as "20h" of "20h30", could move the end. */
  const [settled, setSettled] = useState(value);
  const [segment, setSegment] = useState<'startTime' | 'endTime'>('startTime');
  const [isTyping, setTyping] = useState(false);
  const [problem, setProblem] = useState(error);

  function change(patch: Partial<CreateWhenValue>, nextSettled = { ...when, ...patch }) {
    setWhen((last) => ({ ...last, ...patch }));
    setSettled(nextSettled);
    setProblem(null);
  }

  function changeTime(key: 'startTime' | 'endTime', time: string) {
    if (key === 'endTime') change({ endTime: time });
    else if (isTyping) change(moveStart(settled, time), settled);
    else change(moveStart(when, time));
  }

  function finish() {
    const finished = finishWhen(when, timeZone);
    if (typeof finished === 'object') return onDone(finished);
    setTyping(isTyping || finished === 'pickStart' || finished === 'pickEnd');
    return setProblem(t(`create.whenSheet.${finished}`));
  }

  const describe = (key: 'startTime' | 'endTime') =>
    `${t(`create.whenSheet.${key}`)} · ${formatCreateWhenTimeLabel(when[key], '–')}`;

  return (
    <SheetContent
      footer={
        <>
          <InlineError message={problem} />
          <OvActionButton
            label={t('common.done')}
            accessibilityHint={formatCreateWhenSummary(when)}
            onPress={finish}
            testID="event-when-done"
          />
        </>
      }
    >
      <Text variant="supporting" color="v3TextSecondary">
        {t(isOwnZone ? 'create.whenSheet.ownZone' : 'create.whenSheet.zone', {
          zone: getTimezoneLabelOn(when.date, when.startTime, timeZone),
        })}
      </Text>
      <MonthCalendar value={when.date} timeZone={timeZone} onChange={(date) => change({ date })} />
      <ChoiceRail
        look="segments"
        fits
        label={t('create.whenSheet.times')}
        choices={[
          { value: 'startTime', label: describe('startTime'), testID: 'event-when-start' },
          { value: 'endTime', label: describe('endTime'), testID: 'event-when-end' },
        ]}
        value={segment}
        onChange={setSegment}
      />
      {isTyping ? (
        <View style={styles.row}>
          {(['startTime', 'endTime'] as const).map((key) => (
            <TypedTime
              key={key}
              autoFocus={key === 'startTime'}
              label={t(`create.whenSheet.${key}`)}
              value={when[key]}
              onChange={(time) => changeTime(key, time)}
              testID={`event-when-typed-${key}`}
            />
          ))}
        </View>
      ) : (
        <TimeWheels key={segment} value={when[segment]} onChange={(time) => changeTime(segment, time)} />
      )}
      <View style={[styles.row, styles.links]}>
        <GhostButton
          label={t('create.whenSheet.reset')}
          onPress={() => {
            change(buildDefaultWhen(timeZone));
            setSegment('startTime');
          }}
          testID="event-when-clear"
        />
        <GhostButton
          label={t(isTyping ? 'create.whenSheet.useWheels' : 'create.whenSheet.typeTimes')}
          onPress={() => setTyping(!isTyping)}
          testID="event-when-type"
        />
      </View>
    </SheetContent>
  );
}

interface TypedTimeProps {
  autoFocus: boolean;
  label: string;
  value: string;
  onChange: (time: string) => void;
  testID: string;
}

/** Keeps the text as typed, for example "8:30 pm", until `value` is another time. */
function TypedTime({ value, onChange, ...props }: TypedTimeProps) {
  const [text, setText] = useState(value);
  return (
    <TextField
      {...props}
      // The field already contains a time, which the typed one replaces.
      selectTextOnFocus
      placeholder="19:00"
      value={readTypedTime(text) === value ? text : value}
      onChangeText={(typed) => {
        setText(typed);
        onChange(readTypedTime(typed));
      }}
      maxLength={10}
      // A numeric keyboard has no colon.
      keyboardType="numbers-and-punctuation"
      style={styles.fill}
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  links: { flexWrap: 'wrap' },
  fill: { flex: 1 },
});
