import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '../buttons/Touchable';
import { Icon, type IconName } from '../media/Icon';
import { Text } from '../text/Text';
import { useEditionColors } from '../theme/theme';
import { withAlpha } from '../tokens/colorValue';
import { LiveRegion } from './LiveRegion';

const TONES = {
  info: { color: 'v3Accent', icon: 'information-circle' },
  success: { color: 'neonGreen', icon: 'checkmark-circle' },
  warning: { color: 'createWarning', icon: 'warning' },
  error: { color: 'createError', icon: 'alert-circle' },
} as const;

export interface NoticeProps {
  message: string;
  title?: string;
  tone?: keyof typeof TONES;
  icon?: IconName;
  actionLabel?: string;
  onAction?: () => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function Notice({
  message,
  title,
  tone = 'info',
  icon,
  actionLabel,
  onAction,
  style,
  testID,
}: NoticeProps) {
  const { color, icon: toneIcon } = TONES[tone];
  const ink = useEditionColors()[color];

  return (
    <LiveRegion
      says={[title, message]}
      role={tone === 'error' ? 'alert' : 'status'}
      style={[
        styles.notice,
        { backgroundColor: withAlpha(ink, 0.08), borderColor: withAlpha(ink, 0.28) },
        style,
      ]}
      testID={testID}
    >
      <Icon name={icon ?? toneIcon} color={color} />
      <View style={styles.texts}>
        {title ? <Text variant="chip">{title}</Text> : null}
        <Text variant="supporting">{message}</Text>
        {actionLabel && onAction ? (
          <Touchable
            onPress={onAction}
            hitSlop={14}
            style={styles.action}
            testID={testID && `${testID}-action`}
          >
            <Text variant="chip" color={color}>
              {actionLabel}
            </Text>
          </Touchable>
        ) : null}
      </View>
    </LiveRegion>
  );
}

const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 10,
    padding: 12,
    borderRadius: 14,
    borderWidth: 1,
  },
  texts: { flex: 1, gap: 2 },
  action: { alignSelf: 'flex-start', paddingTop: 4 },
});
