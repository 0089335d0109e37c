import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { SceneImage } from '@design/media/SceneImage';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { DmMessageContent } from '@/domain/messages/dmMessage';
import { fitMessageMedia } from '@/domain/messages/messageMedia';
import { useDmMediaUrl } from '@/hooks/messages/useDmMediaUrl';

type ImageMessageProps = { content: DmMessageContent; isMe: boolean; writtenBy: string };

export function ImageMessage({ content, isMe, writtenBy }: ImageMessageProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const styles = useEditionStyles(sheet);
  const { mediaUrl, mediaPath, pulseCaption } = content;
  const url = useDmMediaUrl(mediaUrl, mediaPath);

  return (
    <View style={[styles.message, isMe && styles.own]}>
      <Touchable
        disabled={!url}
        accessibilityLabel={pulseCaption ?? t('messaging.photo')}
        accessibilityValue={{ text: writtenBy }}
        onPress={() =>
          url && router.push({ pathname: '/modal/media-viewer', params: { url, type: 'photo' } })
        }
        style={[styles.frame, fitMessageMedia(content)]}
      >
        {url && <SceneImage source={{ uri: url }} recyclingKey={mediaPath} style={StyleSheet.absoluteFill} />}
      </Touchable>
      {pulseCaption && <Text variant="body">{pulseCaption}</Text>}
    </View>
  );
}

const sheet = StyleSheet.create({
  message: { alignItems: 'flex-start', gap: 6, maxWidth: '100%' },
  own: { alignItems: 'flex-end' },
  frame: { maxWidth: '100%', borderRadius: 18, overflow: 'hidden', backgroundColor: Colors.v3Control },
});
