import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { IsPartShown } from '@/hooks/shell/useInSight';

/**
 * Mounts its content at the first visit. Afterwards, the content is only hidden, so that it keeps its data
 * and drafts.
 */
export function RoomPane({ isActive, children }: { isActive: boolean; children: ReactNode }) {
  const [wasVisited, setWasVisited] = useState(isActive);
  if (isActive && !wasVisited) setWasVisited(true);
  if (!wasVisited) return null;

  return (
    <IsPartShown value={isActive}>
      <View role="tabpanel" style={isActive ? styles.shown : styles.hidden}>
        {children}
      </View>
    </IsPartShown>
  );
}

const styles = StyleSheet.create({ shown: { flex: 1 }, hidden: { display: 'none' } });
