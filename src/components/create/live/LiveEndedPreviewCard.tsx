/*
 * Shows the picture of a finished broadcast in a card that can be pressed, with a hint text below
 * it. The still image comes from the clip through `useCreatorMedia`, and an icon takes its place
 * when there is none. The flag `hasClips` picks the hint and the play mark, while the press
 * depends on the clip and its handler.
 */
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { SceneImage } from '@design/media/SceneImage';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { LiveClipPreview } from '@/domain/live/liveSessionTile';
import { useCreatorMedia } from '@/hooks/media/useCreatorMedia';

interface LiveEndedPreviewCardProps {
  clip: LiveClipPreview | null;
  hasClips: boolean;
  /**
   * Without a handler the card stays visible but is disabled, just as it is when `clip` is null.
   */
  onPressPreview?: () => void;
}

export function LiveEndedPreviewCard({ clip, hasClips, onPressPreview }: LiveEndedPreviewCardProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  // The thumbnail comes first, and the media itself is used when the thumbnail is null or
  // undefined. With a null clip both arguments are undefined, yet the hook still runs, because
  // hooks must be called in the same order on every render.
  const { stillUrl } = useCreatorMedia(clip?.thumbnailUrl ?? clip?.mediaUrl, clip?.mediaType);
  // Serves twice, as the accessibility label and as the visible text. The text is hidden from
  // screen readers so that they don't read it out two times.
  const hint = t(hasClips ? 'create.liveEnded.previewHint' : 'create.liveEnded.noClips');

  return (
    <Touchable
      accessibilityLabel={hint}
      disabled={!clip || !onPressPreview}
      onPress={onPressPreview}
      style={styles.frame}
      testID="live-ended-preview"
    >
      <View style={styles.card}>
        {hasClips && stillUrl ? (
          <SceneImage source={{ uri: stillUrl }} contentFit="cover" style={StyleSheet.absoluteFill} />
        ) : (
          <Icon name="videocam-off-outline" size={36} color="v3TextMuted" />
        )}
        {hasClips && (
          <View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.shade]}>
            <View style={styles.play}>
              <Icon name="play" size={28} color="v3PhotoText" />
            </View>
          </View>
        )}
      </View>
      <Text aria-hidden variant="supporting" color="v3TextSecondary">
        {hint}
      </Text>
    </Touchable>
  );
}

/**
 * The picture and the shade fill `card` absolutely, so its hidden overflow is what gives them the
 * rounded corners. The play mark is a circle because its radius, 32, is half of its 64 sides.
 */
const sheet = StyleSheet.create({
  frame: { alignItems: 'center', alignSelf: 'stretch', gap: 8 },
  card: {
    alignItems: 'center',
    alignSelf: 'stretch',
    justifyContent: 'center',
    height: 220,
    borderRadius: 20,
    overflow: 'hidden',
    backgroundColor: Colors.v3Control,
  },
  shade: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.22)' },
  play: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 64,
    height: 64,
    borderRadius: 32,
    backgroundColor: Colors.overlayStrong,
  },
});
