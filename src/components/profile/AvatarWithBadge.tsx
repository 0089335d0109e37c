import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Avatar } from '@design/media/Avatar';
import { Icon } from '@design/media/Icon';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

interface AvatarWithBadgeProps {
  uri?: string | null;
  name: string;
  size?: number;
  hasActiveStory?: boolean;
  accessibilityLabel: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

export function AvatarWithBadge({
  uri,
  name,
  size = 88,
  hasActiveStory,
  accessibilityLabel,
  onPress,
  style,
}: AvatarWithBadgeProps) {
  const styles = useEditionStyles(sheet);
  return (
    <Touchable
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
      style={[styles.frame, hasActiveStory && styles.active, style]}
      testID="profile-avatar"
    >
      <Avatar uri={uri} name={name} size={size} />
      <View style={styles.badge}>
        <Icon name="camera" size={15} color="v3OnCreate" />
      </View>
    </Touchable>
  );
}

const sheet = StyleSheet.create({
  frame: { alignSelf: 'flex-start', borderRadius: 999, borderWidth: 4, borderColor: Colors.v3Canvas },
  active: { borderColor: Colors.v3Accent },
  badge: {
    position: 'absolute',
    right: -2,
    bottom: -2,
    alignItems: 'center',
    justifyContent: 'center',
    width: 30,
    height: 30,
    borderRadius: 15,
    borderWidth: 2,
    borderColor: Colors.v3Canvas,
    backgroundColor: Colors.v3Create,
  },
});
