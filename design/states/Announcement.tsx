import { Platform, StyleSheet, View } from 'react-native';

import { Text } from '../text/Text';
import { useAnnounced } from './useAnnounced';

interface AnnouncementProps {
  /** Distinguishes two announcements with the same text. */
  id: string | undefined;
  text: string | undefined;
}

/**
 * Makes screen readers announce a text that isn't visible. Keep this component mounted, because browsers ignore the
 * first text of a new live region.
 */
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
