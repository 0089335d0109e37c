import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';

import { Rail } from '@design/layout/Rail';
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
        <Rail bleeds gap={Spacing.cardGap}>
          {tiles}
        </Rail>
      ) : (
        tiles
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  rail: { gap: 10 },
});
