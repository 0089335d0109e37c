import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Icon } from '@design/media/Icon';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { DmMessageContent } from '@/domain/messages/dmMessage';
import { isVideoFile } from '@/domain/messages/messageMedia';
import { useCreatorMedia } from '@/hooks/media/useCreatorMedia';

import { ShareCard, ShareUnavailable } from './ShareCard';

type SharedPulseClipMessageCardProps = { content: DmMessageContent; isMe: boolean; writtenBy: string };

export function SharedPulseClipMessageCard({ content, isMe, writtenBy }: SharedPulseClipMessageCardProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  // For a shared clip, `eventId` contains the clip's id.
  const { eventId: clipId, mediaUrl, thumbnailUrl, pulseCaption, pulseContentKind } = content;
  const { stillUrl } = useCreatorMedia(thumbnailUrl ?? mediaUrl);
  if (!mediaUrl && !thumbnailUrl) return <ShareUnavailable />;

  const kind = t(pulseContentKind === 'story' ? 'messaging.scene' : 'messaging.highlight');
  return (
    <ShareCard
      isMe={isMe}
      writtenBy={writtenBy}
      tall
      kicker={t(isMe ? 'messaging.youSharedMedia' : 'messaging.sharedMedia', { type: kind })}
      title={pulseCaption ?? kind}
      picture={isVideoFile(stillUrl) ? undefined : stillUrl}
      badge={
        <View style={styles.play}>
          <Icon name="play" size={18} color="v3PhotoText" />
        </View>
      }
      actionLabel={t('messaging.openSharedClip')}
      accessibilityLabel={t('inbox.viewSharedA11y', { label: kind })}
      onPress={clipId ? () => router.push({ pathname: '/scene/[id]', params: { id: clipId } }) : undefined}
      testID="shared-clip"
    />
  );
}

const styles = StyleSheet.create({
  play: {
    position: 'absolute',
    right: 10,
    bottom: 10,
    alignItems: 'center',
    justifyContent: 'center',
    width: 36,
    height: 36,
    borderRadius: 18,
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
});
