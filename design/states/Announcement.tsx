import { Platform, StyleSheet, View } from 'react-native';

import { Text } from '../text/Text';
import { useAnnounced } from './useAnnounced';

interface AnnouncementProps {
  /** Tells two with the same words apart. */
  id: string | undefined;
  text: string | undefined;
}

/** Has a screen reader say a text that is not shown. Keep it mounted, or a browser misses the first text. */
export function Announcement({ id, text }: AnnouncementProps) {
  useAnnounced({ text, id, isUnseen: true });
  if (Platform.OS !== 'web') return null;
  return (
    <View aria-live="polite" style={styles.unseen}>
      {text ? <Text key={id}>{text}</Text> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  unseen: {
    position: 'absolute',
    width: 1,
    height: 1,
    overflow: 'hidden',
    opacity: 0,
    pointerEvents: 'none',
  },
});
