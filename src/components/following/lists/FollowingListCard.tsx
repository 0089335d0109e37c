import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import type { FollowingItem } from '@/domain/following/followingItem';
import { useFollowingActions } from '@/hooks/following/useFollowingActions';

import { FollowingCard } from '../FollowingCard';

export const FollowingListCard = memo(function FollowingListCard({ item }: { item: FollowingItem }) {
  const { openEvent, toggleBookmark } = useFollowingActions();
  return (
    <View style={styles.row}>
      <FollowingCard item={item} onPress={openEvent} onBookmark={toggleBookmark} />
    </View>
  );
});

const styles = StyleSheet.create({ row: { paddingVertical: 6 } });
