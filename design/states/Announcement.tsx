import { useEffect, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';

import { Text } from '../text/Text';
import { useAnnounced } from './useAnnounced';

interface AnnouncementProps {
  /** Each id is announced only once, even if its text changes later, such as the count of a list that loads more. */
  id: string | undefined;
  text: string | undefined;
}

const SPOKEN_AFTER_MS = 1000;

/**
 * Makes screen readers announce a text that isn't visible. Keep this component mounted, because browsers ignore the
 * first text of a new live region.
 */
export function Announcement({ id, text }: AnnouncementProps) {
  const [said, setSaid] = useState({ id, text });
  if (said.id !== id || (text && !said.text)) setSaid({ id, text });
  useAnnounced({ text: said.text, id: said.id, isUnseen: true });
  if (Platform.OS !== 'web') return null;
  return (
    <View aria-live="polite" style={styles.unseen}>
      {said.text ? <PassingText key={said.id} text={said.text} /> : null}
    </View>
  );
}

/** Disappears after it was spoken. Otherwise, members who read the page line by line would hear it again. */
function PassingText({ text }: { text: string }) {
  const [isSpoken, setSpoken] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setSpoken(true), SPOKEN_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);
  return isSpoken ? null : <Text>{text}</Text>;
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
