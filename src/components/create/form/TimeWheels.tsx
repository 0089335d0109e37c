import { StyleSheet, View } from 'react-native';

import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  composeCreateWhenHHmm,
  CREATE_WHEN_HOURS_12,
  CREATE_WHEN_MINUTES,
  CREATE_WHEN_PERIODS,
  formatCreateWhenMinuteLabel,
  formatCreateWhenPeriodLabel,
  indexOfCreateWhenHour,
  indexOfCreateWhenMinute,
  indexOfCreateWhenPeriod,
  parseCreateWhenParts,
} from '@/domain/create/timeSlots';

import { SnapColumn, WHEEL_HEIGHT, WHEEL_ROW_HEIGHT } from './SnapColumn';

const HOURS = CREATE_WHEN_HOURS_12.map(String);
const MINUTES = CREATE_WHEN_MINUTES.map(formatCreateWhenMinuteLabel);
const PERIODS = CREATE_WHEN_PERIODS.map(formatCreateWhenPeriodLabel);

interface TimeWheelsProps {
  /** HH:mm */
  value: string;
  onChange: (time: string) => void;
}

export function TimeWheels({ value, onChange }: TimeWheelsProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const parts = parseCreateWhenParts(value);
  const change = (patch: Partial<typeof parts>) => onChange(composeCreateWhenHHmm({ ...parts, ...patch }));

  return (
    <View style={styles.wheels}>
      <View style={styles.band} />
      <SnapColumn
        label={t('create.whenSheet.hour')}
        rows={HOURS}
        selectedIndex={indexOfCreateWhenHour(parts.hour12)}
        onIndexChange={(index) => change({ hour12: CREATE_WHEN_HOURS_12[index] })}
      />
      <SnapColumn
        label={t('create.whenSheet.minute')}
        rows={MINUTES}
        selectedIndex={indexOfCreateWhenMinute(parts.minute)}
        onIndexChange={(index) => change({ minute: CREATE_WHEN_MINUTES[index] })}
      />
      <SnapColumn
        label={t('create.whenSheet.period')}
        rows={PERIODS}
        selectedIndex={indexOfCreateWhenPeriod(parts.period)}
        onIndexChange={(index) => change({ period: CREATE_WHEN_PERIODS[index] })}
      />
    </View>
  );
}

const sheet = StyleSheet.create({
  wheels: { flexDirection: 'row', height: WHEEL_HEIGHT },
  band: {
    position: 'absolute',
    left: 0,
    right: 0,
    top: (WHEEL_HEIGHT - WHEEL_ROW_HEIGHT) / 2,
    height: WHEEL_ROW_HEIGHT,
    borderRadius: 12,
    backgroundColor: Colors.v3Control,
  },
});
