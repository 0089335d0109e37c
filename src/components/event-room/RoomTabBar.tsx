import { ScrollView, StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { useSelectedInView } from '@design/layout/useSelectedInView';
import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { MOBILE_MIN_TOUCH_TARGET } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { EventRoomTab } from '@/domain/event-room/roomTabs';

type RoomTabBarProps = {
  tabs: readonly EventRoomTab[];
  active: EventRoomTab;
  unreadCount?: number;
  onChange: (tab: EventRoomTab) => void;
};

export function RoomTabBar({ tabs, active, unreadCount = 0, onChange }: RoomTabBarProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { scroller, selectedRef } = useSelectedInView(active);

  return (
    <View style={styles.bar}>
      <ScrollView
        {...scroller}
        horizontal
        role="tablist"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.tabs}
      >
        {tabs.map((tab) => (
          <Touchable
            key={tab}
            ref={tab === active ? selectedRef : undefined}
            role="tab"
            selected={tab === active}
            onPress={() => onChange(tab)}
            style={[styles.tab, tab === active && styles.active]}
          >
            <Text variant="navigation" color={tab === active ? 'v3Accent' : 'v3TextSecondary'}>
              {t(`eventRoom.tabs.${tab}`)}
            </Text>
            {tab === 'chat' && unreadCount > 0 && <Badge tone="solid" label={String(unreadCount)} />}
          </Touchable>
        ))}
      </ScrollView>
    </View>
  );
}

const sheet = StyleSheet.create({
  bar: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: Colors.divider },
  tabs: { flexGrow: 1, paddingHorizontal: 8 },
  tab: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: MOBILE_MIN_TOUCH_TARGET,
    paddingHorizontal: 8,
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  active: { borderBottomColor: Colors.v3Accent },
});
