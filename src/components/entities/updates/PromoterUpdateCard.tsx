import { useRouter } from 'expo-router';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { RelativeTime } from '@/components/lists/RelativeTime';
import { recordPromoterUpdateView } from '@/services/entities/audienceSignals';
import type { FollowedEntityUpdate } from '@/services/professional/promoterUpdates';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';
import { sharePromoterUpdate, shareUpdateAsStoryCard } from '@/stores/entities/updateSharing';

export function PromoterUpdateCard({ update }: { update: FollowedEntityUpdate }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { id, body, publishedAt, events } = update;

  useEffect(() => recordPromoterUpdateView(id), [id]);

  return (
    <Card style={styles.card} testID={`promoter-update-${id}`}>
      <Text variant="body">{body}</Text>
      <RelativeTime since={publishedAt} />
      {events.length > 0 && (
        <View style={styles.chips} testID={`promoter-update-lineup-${id}`}>
          {events.map(({ id: eventId, title }) => (
            <OvChip
              key={eventId}
              compact
              role="button"
              icon="calendar-outline"
              label={title}
              onPress={() => pushEventDetailOnce(router, { id: eventId })}
            />
          ))}
        </View>
      )}
      <View style={styles.chips}>
        <OvChip
          compact
          role="button"
          icon="share-outline"
          label={t('entityProfile.promoter.shareUpdate')}
          onPress={() => sharePromoterUpdate(update)}
          testID={`promoter-update-share-${id}`}
        />
        <OvChip
          compact
          role="button"
          icon="image-outline"
          label={t('entityProfile.promoter.shareUpdateStory')}
          onPress={() => void shareUpdateAsStoryCard(update)}
          testID={`promoter-update-share-story-${id}`}
        />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
