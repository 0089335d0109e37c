import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { NotificationAction, NotificationItem } from '@/domain/notifications/notificationItem';
import { notificationKindOf } from '@/domain/notifications/notificationKinds';
import { readEventIdFromNotification } from '@/domain/notifications/notificationSemantics';
import { isAccountWelcomeNotification } from '@/domain/notifications/welcome';

import { showsAsUnread } from './cardState';
import { EventBookmark } from './EventBookmark';
import { NotificationActionRow } from './NotificationActionRow';
import { NotificationCardWelcome } from './NotificationCardWelcome';
import { NotificationMainRow } from './NotificationMainRow';

export interface NotificationCardActions {
  onOpen: (item: NotificationItem) => void;
  onAction: (item: NotificationItem, action: NotificationAction) => void;
  onDismiss: (item: NotificationItem) => void;
  onOpenActor: (item: NotificationItem) => void;
}

interface NotificationCardProps extends NotificationCardActions {
  item: NotificationItem;
  isAnswering: boolean;
}

export const NotificationCard = memo(function NotificationCard({
  item,
  isAnswering,
  ...actions
}: NotificationCardProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  if (isAccountWelcomeNotification(item))
    return <NotificationCardWelcome item={item} onPress={actions.onOpen} />;

  const isSocial = notificationKindOf(item).card === 'social';
  const isUnread = showsAsUnread(item);
  const isEmphasised = isUnread && !isSocial && item.isPriority;
  const isHighPriority = isUnread && item.priority === 'high';
  const eventId = readEventIdFromNotification(item);

  return (
    <View
      style={[
        styles.card,
        isHighPriority && styles.highPriority,
        isEmphasised && styles.emphasised,
        item.status === 'read' && styles.read,
      ]}
      testID={`notification-card-${item.id}`}
    >
      <NotificationMainRow item={item} onPress={actions.onOpen} onPressActorProfile={actions.onOpenActor} />
      {!isSocial && <NotificationActionRow item={item} disabled={isAnswering} onAction={actions.onAction} />}
      <View style={styles.footer}>
        {eventId && <EventBookmark eventId={eventId} testID={`notification-bookmark-${item.id}`} />}
        <Touchable
          accessibilityLabel={t('notifications.dismissA11y')}
          hitSlop={6}
          onPress={() => actions.onDismiss(item)}
          style={styles.dismiss}
          testID={`notification-dismiss-${item.id}`}
        >
          <Text variant="metadata" color="v3TextMuted">
            {t('notifications.dismiss')}
          </Text>
        </Touchable>
      </View>
    </View>
  );
});

const sheet = StyleSheet.create({
  card: {
    gap: 10,
    padding: 14,
    paddingBottom: 6,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  highPriority: { borderColor: Colors.v3ControlBorder },
  emphasised: { borderColor: Colors.v3Accent, backgroundColor: Colors.bgSurfaceRaised },
  read: { backgroundColor: Colors.v3Canvas },
  footer: { flexDirection: 'row', alignItems: 'center', gap: 16, marginLeft: 56 },
  dismiss: { justifyContent: 'center', minHeight: 32, marginLeft: 'auto' },
});
