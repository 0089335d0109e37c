import { StyleSheet, View } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { useAppTranslation } from '@i18n/useAppTranslation';

export function EventRoomSocialActions({
  onViewPeople,
  onPlanMeetup,
}: {
  onViewPeople: () => void;
  onPlanMeetup: () => void;
}) {
  const { t } = useAppTranslation();
  return (
    <View style={styles.row} testID="event-room-social-actions">
      <OvChip
        compact
        label={t('eventRoom.seePeople')}
        onPress={onViewPeople}
        testID="event-room-social-people"
      />
      <OvChip
        compact
        label={t('eventRoom.goingAlone')}
        onPress={onPlanMeetup}
        testID="event-room-social-going-alone"
        style={styles.wide}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 8,
    paddingHorizontal: 16,
    paddingTop: 12,
    paddingBottom: 4,
  },
  wide: { flexGrow: 1 },
});
