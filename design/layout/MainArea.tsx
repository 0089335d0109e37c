import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

export function MainArea({ children }: { children: ReactNode }) {
  return (
    <View role="main" style={styles.area}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ area: { flex: 1 } });
