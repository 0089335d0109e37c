import { StyleSheet, View } from 'react-native';

import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useAuthSessionStore } from '@/core/session/sessionStore';
import { resolveInboxAccountHandle } from '@/domain/profile/displayNames';
import { useProfileStore } from '@/stores/profile/useProfileStore';

export function AccountHandle({ unreadCount }: { unreadCount: number }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const passport = useProfileStore(({ profile }) => profile?.fanPassport);
  const email = useAuthSessionStore(({ session }) => session.email);
  const handle = resolveInboxAccountHandle({ ...passport, email });
  const unread = unreadCount > 0 && t('inbox.unread', { count: unreadCount });

  return (
    <View
      accessible
      role="group"
      accessibilityLabel={[handle, unread].filter(Boolean).join(', ')}
      style={styles.line}
      testID="inbox-account"
    >
      <Text variant="supporting" color="v3TextSecondary" numberOfLines={1} style={styles.handle}>
        {handle}
      </Text>
      {unread && <View style={styles.dot} />}
    </View>
  );
}

const sheet = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  handle: { flexShrink: 1 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: Colors.v3Accent },
});
