import { StyleSheet } from 'react-native';

import { SceneImage } from '@design/media/SceneImage';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { resizedImageUrl } from '@/domain/imagery/imageResizing';
import type { PulsePost } from '@/domain/pulse/pulsePost';
import { useCreatorMedia } from '@/hooks/media/useCreatorMedia';

/** Four by three, unless it is given a height. */
export function PulsePostPicture({
  post: { id, mediaUrl, title },
  height,
}: {
  post: PulsePost;
  height?: number;
}) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { url } = useCreatorMedia(mediaUrl);
  if (!url) return null;

  return (
    <SceneImage
      source={{ uri: resizedImageUrl(url, 'card') ?? url }}
      recyclingKey={id}
      accessibilityLabel={title ? t('pulse.post.mediaNamedA11y', { title }) : t('pulse.post.mediaA11y')}
      style={[styles.picture, height ? { height } : styles.fourByThree]}
    />
  );
}

const sheet = StyleSheet.create({
  picture: { width: '100%', borderRadius: 12, backgroundColor: Colors.v3Control },
  fourByThree: { aspectRatio: 4 / 3 },
});
