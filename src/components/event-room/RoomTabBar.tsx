import { StyleSheet } from 'react-native';

import { ChoiceRail } from '@design/choices/ChoiceRail';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { EventRoomTab } from '@/domain/event-room/roomTabs';

type RoomTabBarProps = {
  tabs: readonly EventRoomTab[];
  active: EventRoomTab;
  unreadCount?: number;
  onChange: (tab: EventRoomTab) => void;
};

export function RoomTabBar({ tabs, active, unreadCount, onChange }: RoomTabBarProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  return (
    <ChoiceRail
      look="tabs"
      choices={tabs.map((value) => ({
        value,
        label: t(`eventRoom.tabs.${value}`),
        count: value === 'chat' ? unreadCount : 0,
      }))}
      value={active}
      onChange={onChange}
      style={styles.bar}
    />
  );
}

const sheet = StyleSheet.create({
  bar: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: Colors.divider },
});
