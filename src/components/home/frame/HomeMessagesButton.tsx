import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { UnreadBadge } from '@/components/messages/inbox/UnreadBadge';
import { useUnreadMessageCount } from '@/hooks/messages/useConversations';
import { isDmsFeatureEnabled } from '@/services/messages/availability';

export function HomeMessagesButton() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const count = useUnreadMessageCount();
  if (!isDmsFeatureEnabled()) return null;

  return (
    <View>
      <IconButton
        icon="chatbubble-ellipses-outline"
        accessibilityLabel={count > 0 ? t('inbox.openUnreadA11y', { count }) : t('inbox.openA11y')}
        color="v3TextSecondary"
        size={40}
        onPress={() => router.push('/inbox')}
        testID="home-messages"
      />
      <View style={styles.badge}>
        <UnreadBadge count={count} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // Reserve the size of a badge with a number, so that a dot without a number is also at the button's corner.
  badge: {
    position: 'absolute',
    top: -3,
    right: -3,
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 20,
    height: 20,
    pointerEvents: 'none',
  },
});
