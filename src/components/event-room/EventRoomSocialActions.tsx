import { StyleSheet } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { Rail } from '@design/layout/Rail';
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
    <Rail style={styles.rail} contentContainerStyle={styles.row} testID="event-room-social-actions">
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
    </Rail>
  );
}

const styles = StyleSheet.create({
  rail: { flexShrink: 0 },
  row: { flexGrow: 1, paddingTop: 12, paddingBottom: 4 },
  wide: { flexGrow: 1 },
});
