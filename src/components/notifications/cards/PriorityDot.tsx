import { StyleSheet, View } from 'react-native';

import { useEditionColors } from '@design/theme/theme';

import { notificationPriorityColor } from '@/domain/notifications/notificationFilters';
import type { NotificationPriority } from '@/domain/notifications/notificationItem';

interface PriorityDotProps {
  priority: NotificationPriority;
  visible?: boolean;
}

export function PriorityDot({ priority, visible = true }: PriorityDotProps) {
  const colors = useEditionColors();
  if (!visible) return null;

  const backgroundColor = colors[notificationPriorityColor[priority]];
  return <View style={[styles.dot, { backgroundColor, borderColor: colors.v3Panel }]} />;
}

const styles = StyleSheet.create({
  dot: { position: 'absolute', top: -2, right: -2, width: 12, height: 12, borderRadius: 6, borderWidth: 2 },
});
