import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  resolveNotificationActionLabel,
  shouldRenderNotificationAction,
} from '@/domain/notifications/actionLabels';
import type { NotificationAction, NotificationItem } from '@/domain/notifications/notificationItem';

interface NotificationActionRowProps {
  item: NotificationItem;
  disabled: boolean;
  onAction: (item: NotificationItem, action: NotificationAction) => void;
}

const MAX_ACTIONS = 3;
const HEIGHT = 36;
const INK = { primary: 'v3OnAccent', secondary: 'v3Text', text: 'v3Accent' } as const;

export function NotificationActionRow({ item, disabled, onAction }: NotificationActionRowProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const actions = (item.actions ?? []).filter((action) => shouldRenderNotificationAction(action, item));
  if (actions.length === 0) return null;

  return (
    <View style={styles.row}>
      {actions.slice(0, MAX_ACTIONS).map((action) => {
        const label = resolveNotificationActionLabel(action, item, t);
        return (
          <Touchable
            key={action.id}
            accessibilityLabel={label}
            disabled={disabled}
            hitSlop={{ top: 6, bottom: 6 }}
            onPress={() => onAction(item, action)}
            style={[styles.action, styles[action.kind]]}
            testID={`notification-action-${action.id}`}
          >
            <Text variant="chip" color={INK[action.kind]}>
              {label}
            </Text>
          </Touchable>
        );
      })}
    </View>
  );
}

const sheet = StyleSheet.create({
  // Align with the texts above and the footer below.
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginLeft: 56 },
  action: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: HEIGHT,
    paddingVertical: 6,
    paddingHorizontal: 16,
    borderRadius: HEIGHT / 2,
  },
  primary: { backgroundColor: Colors.v3Accent },
  secondary: { borderWidth: 1, borderColor: Colors.v3ControlBorder, backgroundColor: Colors.v3Control },
  text: { paddingHorizontal: 8 },
});
