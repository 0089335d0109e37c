import type { ReactElement } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { SectionHeader } from '@design/text/SectionHeader';
import { Spacing } from '@design/tokens/spacing';

import { shouldRenderVideoSection, shouldUseHorizontalVideoRail } from '@/domain/pulse/video/railSections';

export function VideoRail({
  title,
  subtitle,
  children: tiles,
}: {
  title: string;
  subtitle?: string;
  children: ReactElement[];
}) {
  if (!shouldRenderVideoSection(tiles.length)) return null;

  return (
    <View style={styles.rail}>
      <SectionHeader title={title} subtitle={subtitle} />
      {shouldUseHorizontalVideoRail(tiles.length) ? (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          style={styles.scroller}
          contentContainerStyle={styles.row}
        >
          {tiles}
        </ScrollView>
      ) : (
        tiles
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  rail: { gap: 10 },
  // Reaches into the page's margin, where the edge of the next tile shows that there is more.
  scroller: { marginHorizontal: -Spacing.screenPadding },
  row: { gap: 12, paddingHorizontal: Spacing.screenPadding },
});
