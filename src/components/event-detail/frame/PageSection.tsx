import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { SectionHeader } from '@design/text/SectionHeader';

interface PageSectionProps {
  title: string;
  subtitle?: string;
  children: ReactNode;
  testID?: string;
}

export function PageSection({ title, subtitle, children, testID }: PageSectionProps) {
  return (
    <View style={styles.section} testID={testID}>
      <SectionHeader title={title} subtitle={subtitle} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: 10 } });
