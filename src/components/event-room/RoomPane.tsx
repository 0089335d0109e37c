import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

/** Mounted at its first visit and only hidden afterwards, so that it keeps its data and drafts. */
export function RoomPane({ isActive, children }: { isActive: boolean; children: ReactNode }) {
  const [wasVisited, setWasVisited] = useState(isActive);
  if (isActive && !wasVisited) setWasVisited(true);
  if (!wasVisited) return null;

  return (
    <View role="tabpanel" style={isActive ? styles.shown : styles.hidden}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ shown: { flex: 1 }, hidden: { display: 'none' } });
