import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { Touchable } from '@design/buttons/Touchable';
import { arrowKeyProps, tabStopProps } from '@design/choices/choiceKeys';
import { LiveText } from '@design/states/LiveRegion';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { chunk } from '@/core/values/lists';
import {
  buildMonthGrid,
  formatDay,
  formatMonthYearLabel,
  listWeekdayLabels,
  shiftMonth,
  todayKey,
} from '@/domain/create/when/monthGrid';

const WEEK_LENGTH = 7;

interface MonthCalendarProps {
  /** YYYY-MM-DD. */
  value: string;
  timeZone: string;
  onChange: (date: string) => void;
}

export function MonthCalendar({ value, timeZone, onChange }: MonthCalendarProps) {
  const { t, language } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const [turned, setTurned] = useState({ from: value, months: 0 });
  // Once another day is selected, show that day's month.
  const months = turned.from === value ? turned.months : 0;
  const month = shiftMonth(value, months);
  const turn = (by: number) => setTurned({ from: value, months: months + by });
  const title = formatMonthYearLabel(month, language);
  const weeks = chunk(buildMonthGrid(month, todayKey(timeZone)), WEEK_LENGTH);
  // The tab key stops only at the chosen day, or at the month's first one. The arrow keys reach the others.
  const tabStop = value.startsWith(month.slice(0, 7)) ? value : month;

  return (
    <View style={styles.calendar}>
      <View style={styles.header}>
        <IconButton
          icon="chevron-back"
          variant="plain"
          accessibilityLabel={t('create.whenSheet.previousMonth')}
          onPress={() => turn(-1)}
        />
        <LiveText onlyChanges role="heading" variant="cardTitle">
          {title}
        </LiveText>
        <IconButton
          icon="chevron-forward"
          variant="plain"
          accessibilityLabel={t('create.whenSheet.nextMonth')}
          onPress={() => turn(1)}
        />
      </View>
      <View aria-hidden style={styles.week}>
        {listWeekdayLabels(language).map((label, day) => (
          // Use the position as the `key`, because two weekdays can share a letter.
          <Text key={day} variant="metadata" color="v3TextMuted" style={styles.weekday}>
            {label}
          </Text>
        ))}
      </View>
      <View
        role="radiogroup"
        aria-label={title}
        {...arrowKeyProps(false, WEEK_LENGTH)}
        style={styles.calendar}
      >
        {weeks.map((week, row) => (
          <View key={row} style={styles.week}>
            {week.map(({ isoDate, dayOfMonth, isToday }, day) =>
              isoDate ? (
                <Touchable
                  key={isoDate}
                  role="radio"
                  accessibilityLabel={formatDay(
                    isoDate,
                    { weekday: 'long', month: 'long', day: 'numeric' },
                    language,
                  )}
                  selected={isoDate === value}
                  {...tabStopProps('radio', isoDate === tabStop)}
                  onPress={() => onChange(isoDate)}
                  style={styles.cell}
                  testID={`day-${isoDate}`}
                >
                  <View style={[styles.day, isToday && styles.today, isoDate === value && styles.chosen]}>
                    <Text variant="body" color={isoDate === value ? 'v3OnAccent' : 'v3Text'}>
                      {dayOfMonth}
                    </Text>
                  </View>
                </Touchable>
              ) : (
                <View key={day} style={styles.cell} />
              ),
            )}
          </View>
        ))}
      </View>
    </View>
  );
}

const sheet = StyleSheet.create({
  calendar: { gap: 2 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  week: { flexDirection: 'row' },
  weekday: { flex: 1, textAlign: 'center' },
  cell: { flex: 1, alignItems: 'center', paddingVertical: 2 },
  day: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 36,
    height: 36,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'transparent',
  },
  today: { borderColor: Colors.v3Accent },
  chosen: { backgroundColor: Colors.v3Accent, borderColor: Colors.v3Accent },
});
