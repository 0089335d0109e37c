import { StyleSheet, View } from 'react-native';

import { SectionHeader } from '@design/text/SectionHeader';

import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import type { PulseHighlightFallbackSection } from '@/domain/pulse/highlights/fallbackSections';

import { PulseLiveClipCard } from './PulseLiveClipCard';

type PulseHighlightFallbackSectionsProps = {
  sections: readonly PulseHighlightFallbackSection[];
  onClipPress: (clip: PulseLiveClip) => void;
};

export function PulseHighlightFallbackSections({
  sections,
  onClipPress,
}: PulseHighlightFallbackSectionsProps) {
  if (sections.length === 0) return null;
  return (
    <View style={styles.sections} testID="pulse-highlight-fallback-sections">
      {sections.map(({ id, title, clips }) => (
        <View key={id} style={styles.section}>
          <SectionHeader title={title} />
          <View>
            {clips.map((clip) => (
              <PulseLiveClipCard key={clip.id} clip={clip} variant="list" onPress={onClipPress} />
            ))}
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ sections: { gap: 20 }, section: { gap: 12 } });
