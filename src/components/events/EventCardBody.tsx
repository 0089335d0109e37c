import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { EventCardLook } from '@/hooks/settings/useEventCardLook';

interface EventCardBodyProps {
  look: Pick<EventCardLook, 'isRow'>;
  picture: ReactNode;
  children: ReactNode;
}

export function EventCardBody({ look, picture, children }: EventCardBodyProps) {
  return (
    <View style={look.isRow ? styles.row : styles.column}>
      {picture}
      <View style={look.isRow ? styles.besidePicture : styles.words}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 14 },
  column: { gap: 10 },
  besidePicture: { flex: 1, gap: 4 },
  words: { gap: 4 },
});
