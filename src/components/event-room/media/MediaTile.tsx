import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { SceneImage } from '@design/media/SceneImage';
import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { resizedImageUrl } from '@/domain/imagery/imageResizing';
import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { localizeSceneTitle } from '@/domain/stories/sceneMedia';
import { useCreatorMedia } from '@/hooks/media/useCreatorMedia';
import type { EventRoomMediaItem } from '@/services/event-room/roomMedia';

const LABEL_KEYS = {
  live: 'events.eventRoomMediaLive',
  highlight: 'events.eventRoomMediaHighlight',
  scene: 'events.eventRoomMediaScene',
} as const;

interface MediaTileProps {
  item: EventRoomMediaItem;
  onPressClip: (clip: PulseLiveClip) => void;
}

export function MediaTile({ item, onPressClip }: MediaTileProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const styles = useEditionStyles(sheet);
  const label = t(LABEL_KEYS[item.kind]);
  const title = localizeSceneTitle(item.title, t);
  const { stillUrl } = useCreatorMedia(item.thumbnailUrl, item.mediaType);
  const uri = resizedImageUrl(stillUrl);
  const open = () =>
    item.clip
      ? onPressClip(item.clip)
      : router.push({ pathname: '/pulse/live/[sessionId]', params: { sessionId: item.id } });
  const frame = { accessibilityLabel: t('common.labelled', { label, value: title }), style: styles.tile };
  const content = (
    <>
      <View style={styles.picture}>
        {uri ? (
          <SceneImage source={{ uri }} contentFit="cover" style={StyleSheet.absoluteFill} />
        ) : (
          <Text variant="action" color="v3TextMuted">
            {label}
          </Text>
        )}
        <Badge tone={item.kind === 'live' ? 'live' : 'photo'} label={label} style={styles.badge} />
      </View>
      <Text variant="label" numberOfLines={2}>
        {title}
      </Text>
      {item.authorName && (
        <Text variant="metadata" color="v3TextMuted" numberOfLines={1}>
          {item.authorName}
        </Text>
      )}
    </>
  );

  return (
    <Touchable {...frame} onPress={open}>
      {content}
    </Touchable>
  );
}

const sheet = StyleSheet.create({
  tile: { width: '48%', gap: 2 },
  picture: {
    alignItems: 'center',
    justifyContent: 'center',
    aspectRatio: 1,
    marginBottom: 6,
    borderRadius: 16,
    overflow: 'hidden',
    backgroundColor: Colors.v3Control,
  },
  badge: { position: 'absolute', top: 8, left: 8 },
});
