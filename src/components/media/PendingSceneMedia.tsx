import { StyleSheet, View } from 'react-native';

import { SectionHeader } from '@design/text/SectionHeader';

import { type PendingSceneMediaSurface, visiblePendingSceneMedia } from '@/domain/media/pendingSceneMedia';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { usePendingSceneMediaStore } from '@/stores/media/usePendingSceneMediaStore';

import { PendingSceneMediaCard } from './PendingSceneMediaCard';

interface PendingSceneMediaProps {
  surface: PendingSceneMediaSurface;
  eventId?: string;
  title?: string;
  testID?: string;
}

export function PendingSceneMedia({ surface, eventId, title, testID }: PendingSceneMediaProps) {
  const ownerId = useSessionOwnerId();
  const pending = usePendingSceneMediaStore((store) => store.pending);
  const items = visiblePendingSceneMedia(pending, ownerId, surface, eventId);
  if (items.length === 0) return null;

  return (
    <View style={styles.list} testID={testID}>
      {title && <SectionHeader title={title} />}
      {items.map((item) => (
        <PendingSceneMediaCard key={item.assetId} item={item} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ list: { gap: 10 } });
