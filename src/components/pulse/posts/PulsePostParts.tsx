/*
 * Holds three building blocks for showing a post: the byline, the picture and the row that leads
 * to its context. None of them keeps state or navigates; presses go to handlers from the caller.
 */
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Avatar } from '@design/media/Avatar';
import { Icon } from '@design/media/Icon';
import { SceneImage } from '@design/media/SceneImage';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatRelativeTime } from '@/core/format/dateText';
import { resizedImageUrl } from '@/domain/imagery/imageResizing';
import { displayPulseCreatorName } from '@/domain/pulse/postContext';
import type { PulsePost } from '@/domain/pulse/pulsePost';

/**
 * The name is a button only if there is a handler and a creator ID that isn't blank. Otherwise it
 * is plain text, which also suits a byline inside another button.
 */
export function PulsePostByline({
  post,
  onPressCreator,
}: {
  post: PulsePost;
  onPressCreator?: (post: PulsePost) => void;
}) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const name = displayPulseCreatorName(post.creatorName, t);
  const nameText = (
    <Text variant="cardTitle" color="v3Accent" numberOfLines={1}>
      {name}
    </Text>
  );

  // The time is formatted while rendering, so the text changes only when the byline renders again.
  return (
    <View style={styles.byline}>
      <Avatar uri={post.creatorAvatarUrl} name={name} size={32} />
      <View style={styles.fill}>
        {onPressCreator && post.creatorId.trim() ? (
          <Touchable
            accessibilityLabel={t('a11y.viewProfileOf', { name })}
            hitSlop={4}
            onPress={() => onPressCreator(post)}
          >
            {nameText}
          </Touchable>
        ) : (
          nameText
        )}
      </View>
      <Text variant="metadata" color="v3TextMuted">
        {formatRelativeTime(post.createdAt)}
      </Text>
    </View>
  );
}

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
  // Posts without media take up no space. The return comes after the hooks, so that their order
  // stays the same if the media URL changes.
  if (!mediaUrl) return null;

  // If no card-size URL can be made, the original one is loaded. The post's ID is the recycling
  // key, which ties a reused image view to its post. A height of 0 counts as none, so the ratio
  // applies.
  return (
    <SceneImage
      source={{ uri: resizedImageUrl(mediaUrl, 'card') ?? mediaUrl }}
      recyclingKey={id}
      accessibilityLabel={title ? t('pulse.post.mediaNamedA11y', { title }) : t('pulse.post.mediaA11y')}
      style={[styles.picture, height ? { height } : styles.fourByThree]}
    />
  );
}

/**
 * The whole row is one button, and its spoken label contains the visible text.
 */
export function PulsePostContextRow({ label, onPress }: { label: string; onPress: () => void }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  return (
    <Touchable
      accessibilityLabel={t('pulse.post.openContextA11y', { label })}
      onPress={onPress}
      style={styles.context}
    >
      <Icon name="location-outline" size={16} color="v3Accent" />
      <Text variant="label" numberOfLines={1} style={styles.fill}>
        {label}
      </Text>
      <Icon name="chevron-forward" size={16} color="v3TextMuted" />
    </Touchable>
  );
}

/**
 * At a width of 320, the default picture is 240 high. The fill style is shared by the byline and
 * the context row, where it pushes the time and the chevron to the end.
 */
const sheet = StyleSheet.create({
  byline: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  fill: { flex: 1 },
  picture: { width: '100%', borderRadius: 12, backgroundColor: Colors.v3Control },
  fourByThree: { aspectRatio: 4 / 3 },
  context: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 48,
    paddingHorizontal: 12,
    borderRadius: 12,
    backgroundColor: Colors.v3Control,
  },
});
