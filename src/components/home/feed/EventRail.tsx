import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Inert } from '@design/layout/Inert';
import { useResponsive } from '@design/layout/useResponsive';
import { Icon } from '@design/media/Icon';
import { Announcement } from '@design/states/Announcement';
import { SkeletonBlock } from '@design/states/SkeletonBlock';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useV4SurfacePreferences } from '@/hooks/settings/useV4SurfacePreferences';
import { useSuggestionDismissals } from '@/hooks/social/useSuggestionDismissals';
import { showToast } from '@/stores/shell/useAppToastStore';

import { FeedEventCard } from './FeedEventCard';

interface EventRailProps {
  title: string;
  events: readonly DiscoveryEvent[];
  /** Shows skeletons in place of the cards while the suggestions may still change. */
  isAwaited: boolean;
  explain: (event: DiscoveryEvent) => string | undefined;
  testID: string;
}

const GAP = 12;

export function EventRail({ title, events, isAwaited, explain, testID }: EventRailProps) {
  const { t } = useAppTranslation();
  const { dismiss } = useSuggestionDismissals();
  const canDismiss = Boolean(useConfirmedMemberId());
  const width = useResponsive().rw(76, 250, 310);
  const look = useV4SurfacePreferences();
  // Keep the height after the tallest card is dismissed. Otherwise, the content below would move up under the
  // member's finger.
  const [tallest, setTallest] = useState({ look, height: 0 });
  const minHeight = tallest.look === look ? tallest.height : 0;
  const [dismissed, setDismissed] = useState<DiscoveryEvent>();
  if (events.length === 0) return null;

  async function turnDown(event: DiscoveryEvent) {
    const isStored = await dismiss({ subjectType: 'event', subjectKey: event.id });
    if (isStored) setDismissed(event);
    else showToast(t('home.feed.dismissFailed'));
  }

  const renderItem = ({ item: event }: { item: DiscoveryEvent }) => (
    <View style={{ width }}>
      {isAwaited && <SkeletonBlock height="100%" borderRadius={16} style={styles.skeleton} />}
      <FeedEventCard event={event} style={isAwaited ? styles.awaitedCard : styles.card} />
      <View style={[styles.caption, isAwaited && styles.awaited]}>
        <Text variant="metadata" color="v3Accent" numberOfLines={1} style={styles.reason}>
          {explain(event)}
        </Text>
        {canDismiss && (
          <Touchable
            accessibilityLabel={t('home.feed.notInterestedIn', { title: event.title })}
            hitSlop={6}
            onPress={() => void turnDown(event)}
            style={styles.dismiss}
          >
            <Icon name="eye-off-outline" size={14} color="v3TextMuted" />
            <Text variant="metadata" color="v3TextMuted">
              {t('home.feed.notInterested')}
            </Text>
          </Touchable>
        )}
      </View>
    </View>
  );

  return (
    <Inert when={isAwaited}>
      <View
        aria-hidden={isAwaited}
        pointerEvents={isAwaited ? 'none' : 'auto'}
        style={styles.rail}
        testID={testID}
      >
        <SectionHeader title={title} style={styles.title} />
        <FlatList
          horizontal
          tabIndex={-1}
          nestedScrollEnabled
          data={events}
          keyExtractor={({ id }) => id}
          renderItem={renderItem}
          initialNumToRender={2}
          snapToInterval={width + GAP}
          decelerationRate="fast"
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={[styles.row, { minHeight }]}
          onContentSizeChange={(_, height) => height > minHeight && setTallest({ look, height })}
        />
        <Announcement
          id={dismissed?.id}
          text={dismissed && t('home.feed.notInterestedIn', { title: dismissed.title })}
        />
      </View>
    </Inert>
  );
}

const styles = StyleSheet.create({
  rail: { gap: 12, marginBottom: -8 },
  title: { paddingHorizontal: Spacing.screenPadding },
  row: { gap: GAP, paddingHorizontal: Spacing.screenPadding },
  card: { flexGrow: 1 },
  awaitedCard: { flexGrow: 1, opacity: 0 },
  awaited: { opacity: 0 },
  skeleton: { position: 'absolute', top: 0 },
  caption: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 4 },
  reason: { flex: 1 },
  dismiss: { minHeight: 32, flexDirection: 'row', alignItems: 'center', gap: 4 },
});
