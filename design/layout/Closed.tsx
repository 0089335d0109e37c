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
 * The fields of a form, which can be read and scrolled, and not changed, while what they say is being sent: whatever was
 * typed after that would be lost. Covers all of the view that holds it, but for what has a `zIndex`.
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
