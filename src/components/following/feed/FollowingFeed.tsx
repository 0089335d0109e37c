import { FlatList, StyleSheet, View } from 'react-native';

import { resolveFrameSyncedKeyboardDismissMode } from '@design/keyboard/keyboardDismissMode';
import { AppRefreshControl } from '@design/layout/AppRefreshControl';
import { LONG_LIST } from '@design/layout/longList';
import { LoadingState } from '@design/states/LoadingState';
import { Spacing } from '@design/tokens/spacing';

import { useFollowingView } from '@/hooks/following/useFollowingView';

import { FollowingFeedRow } from './FollowingFeedRow';
import { FollowingHeader } from './FollowingHeader';

export function FollowingFeed({ isActive }: { isActive: boolean }) {
  const view = useFollowingView(isActive);

  return (
    <FlatList
      data={view.rows}
      {...LONG_LIST}
      renderItem={({ item }) => (
        <View style={styles.row}>
          <FollowingFeedRow row={item} view={view} />
        </View>
      )}
      ListHeaderComponent={<FollowingHeader view={view} />}
      // Nothing loads while another view is shown, and an animated skeleton would keep the device busy.
      ListEmptyComponent={isActive && view.isLoading ? <LoadingState variant="skeleton-feed" /> : null}
      refreshControl={<AppRefreshControl refreshing={view.isRefreshing} onRefresh={view.refresh} />}
      initialNumToRender={6}
      maxToRenderPerBatch={5}
      windowSize={9}
      keyboardDismissMode={resolveFrameSyncedKeyboardDismissMode()}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.content}
      testID="home-following-feed"
    />
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, paddingTop: 8, paddingBottom: 72 },
  row: { paddingTop: 12, paddingHorizontal: Spacing.screenPadding },
});
