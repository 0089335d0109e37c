import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';

interface PublicProfileSectionCardProps {
  title: string;
  subtitle?: string;
  variant?: 'mint' | 'purple' | 'neutral';
  children: ReactNode;
  testID?: string;
}

export function PublicProfileSectionCard({
  title,
  subtitle,
  variant = 'neutral',
  children,
  testID,
}: PublicProfileSectionCardProps) {
  const styles = useEditionStyles(sheet);
  return (
    <View style={[styles.card, styles[variant]]} testID={testID}>
      <View style={styles.heading}>
        <Text role="heading" variant="cardTitle">
          {title}
        </Text>
        {subtitle ? (
          <Text variant="supporting" color="v3TextSecondary">
            {subtitle}
          </Text>
        ) : null}
      </View>
      {children}
    </View>
  );
}

const sheet = StyleSheet.create({
  card: { gap: 12, padding: 16, borderRadius: Spacing.cardRadius, overflow: 'hidden' },
  heading: { gap: 2 },
  mint: { backgroundColor: Colors.neonLimeTint08 },
  purple: { backgroundColor: Colors.createPurpleTint12 },
  neutral: { backgroundColor: Colors.v3Panel },
});
