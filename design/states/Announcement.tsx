import { StyleSheet } from 'react-native';

import { Text } from '../text/Text';
import { LiveRegion } from './LiveRegion';

interface AnnouncementProps {
  /** Tells two with the same words apart. */
  id: string | undefined;
  text: string | undefined;
}

/** Told by a screen reader when it changes, and not shown. Stays mounted, or its first text would be missed. */
export function Announcement({ id, text }: AnnouncementProps) {
  return (
    <LiveRegion says={[text]} id={id} isUnseen style={styles.unseen}>
      {text ? <Text key={id}>{text}</Text> : null}
    </LiveRegion>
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
