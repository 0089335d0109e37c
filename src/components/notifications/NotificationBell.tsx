import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { usePersonalUnreadNotificationBadgeCount } from '@/hooks/notifications/usePersonalUnreadNotificationBadgeCount';

export function NotificationBell() {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const count = usePersonalUnreadNotificationBadgeCount();

  return (
    <View>
      <IconButton
        icon="notifications-outline"
        accessibilityLabel={
          count > 0 ? t('notifications.bellUnreadA11y', { count }) : t('notifications.bellA11y')
        }
        color="v3TextSecondary"
        size={40}
        onPress={() => router.navigate('/(tabs)/notifications')}
        testID="home-notifications"
      />
      {count > 0 && <View style={styles.dot} testID="home-notifications-dot" />}
    </View>
  );
}

const sheet = StyleSheet.create({
  dot: {
    position: 'absolute',
    top: 8,
    right: 8,
    width: 7,
    height: 7,
    borderRadius: 4,
    backgroundColor: Colors.neonRed,
    pointerEvents: 'none',
  },
});
