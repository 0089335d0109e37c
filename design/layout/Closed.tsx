import { type ReactNode, useEffect } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { Inert } from './Inert';

interface ClosedProps {
  when: boolean;
  children: ReactNode;
}

/**
 * Disables a form while its values are being sent, because changes made during that time would be lost. The cover fills
 * the parent view. Siblings with a `zIndex` stay above the cover.
 */
export function Closed({ when, children }: ClosedProps) {
  const styles = useEditionStyles(sheet);
  useEffect(() => {
    if (when) Keyboard.dismiss();
  }, [when]);
  return (
    <>
      <Inert when={when}>{children}</Inert>
      {when && <View style={styles.cover} />}
    </>
  );
}

const sheet = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, opacity: 0.4, backgroundColor: Colors.v3Canvas },
});
