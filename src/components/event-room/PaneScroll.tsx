import { ScrollView, type ScrollViewProps, StyleSheet } from 'react-native';

export function PaneScroll(props: ScrollViewProps) {
  return <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content} {...props} />;
}

const styles = StyleSheet.create({ content: { gap: 16, padding: 16, paddingBottom: 48 } });
