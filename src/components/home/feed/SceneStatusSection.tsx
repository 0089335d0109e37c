import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { Spacing } from '@design/tokens/spacing';

import { SceneStatusFriendStrip } from '@/components/scene-status/SceneStatusFriendStrip';
import { SceneStatusHomeEntry } from '@/components/scene-status/SceneStatusHomeEntry';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import type { DiscoveryAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useLensBlocks } from '@/hooks/home/filters/useLensBlocks';

interface SceneStatusSectionProps {
  anchor: DiscoveryAnchor;
  cityKey: string;
  refreshing: boolean;
}

export function SceneStatusSection({ anchor, cityKey, refreshing }: SceneStatusSectionProps) {
  const blocks = useLensBlocks(anchor);
  const ownerId = useSessionOwnerId();
  const ref = useRef<View>(null);
  const part = { ref, refreshing };
  const isElsewhere = blocks.near_me === 'not_at_destination' || blocks.tonight !== null;
  if (!cityKey.trim() || isElsewhere) return null;

  return (
    <View ref={ref} collapsable={false} style={styles.section}>
      <SceneStatusHomeEntry key={ownerId} cityKey={cityKey} cityName={anchor.cityName} part={part} />
      <SceneStatusFriendStrip key={`${ownerId}:${cityKey}`} cityKey={cityKey} part={part} />
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: 12, marginHorizontal: Spacing.screenPadding } });
