import type { ReactElement } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { SectionHeader } from '@design/text/SectionHeader';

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
        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
          {tiles}
        </ScrollView>
      ) : (
        tiles
      )}
    </View>
  );
}

const styles = StyleSheet.create({ rail: { gap: 10 }, row: { gap: 12 } });
