import { View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { DateTimeField } from '@design/forms/DateTimeField';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

type MeetingTimeFieldProps = {
  earliest: number;
  value: number | null;
  timeZone?: string;
  onChange: (value: number | null) => void;
};

export function EventPlanMeetingTimeField({ earliest, value, timeZone, onChange }: MeetingTimeFieldProps) {
  const { t } = useAppTranslation();

  return (
    <View>
      <DateTimeField
        mode="datetime"
        label={t('events.eventRoomPlanTimeFieldLabel')}
        sheetTitle={t('eventRoom.plans.when')}
        placeholder={t('events.eventRoomPlanNoMeetingTime')}
        trailing={
          <Text variant="label" color="v3Accent">
            {t('events.eventRoomPlanChooseTime')}
          </Text>
        }
        minimum={earliest}
        value={value}
        timeZone={timeZone}
        onChange={onChange}
      />
      {value !== null && (
        <GhostButton label={t('events.eventRoomPlanRemoveTime')} onPress={() => onChange(null)} />
      )}
    </View>
  );
}
