/*
 * Renders a post as a panel in one of two layouts. The compact one is a single button, and the
 * full one has a picture, a context row and a footer with social buttons. Both share the byline
 * and the text block, and the choice depends on the post and on the handlers that are passed.
 */
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { trimToNull } from '@/core/text/trim';
import {
  displayPulseCreatorName,
  hasPulsePostContext,
  resolvePulsePostContextLabel,
} from '@/domain/pulse/postContext';
import type { PulsePost } from '@/domain/pulse/pulsePost';

import { PULSE_PANEL } from '../parts/panelStyle';
import { hasSocialActions, type PulseSocialActions, PulseSocialRow } from '../parts/PulseSocialRow';
import { PulsePostByline } from './PulsePostByline';
import { PulsePostContextRow } from './PulsePostContextRow';
import { PulsePostPicture } from './PulsePostPicture';

interface PulsePostCardProps extends Omit<PulseSocialActions, 'isSaved' | 'onSavePress'> {
  post: PulsePost;
  onOpenPost: (post: PulsePost) => void;
  onOpenContext?: (post: PulsePost) => void;
  compactProfile?: boolean;
}

export function PulsePostCard({
  post,
  onOpenPost,
  onOpenContext,
  compactProfile,
  ...social
}: PulsePostCardProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { likeCount, commentCount, repostCount } = post;
  // A body that is empty or only spaces falls back to the activity text.
  const body = trimToNull(post.bodyText) ?? post.activityText;
  const label = translateKnownCopy(resolvePulsePostContextLabel(post) ?? '', t);
  const openContext = hasPulsePostContext(post) ? onOpenContext : undefined;
  // Compact is only a request. Since that layout is one button, it is refused as soon as there is
  // media, a context to open or a social action, which the compact card has no place for.
  const isCompact = compactProfile && !post.mediaUrl && !openContext && !hasSocialActions(social);

  const words = (
    <>
      {post.title ? (
        <Text variant="cardTitle" numberOfLines={2}>
          {post.title}
        </Text>
      ) : null}
      {body ? (
        <Text variant="body" numberOfLines={isCompact ? 3 : 4}>
          {body}
        </Text>
      ) : null}
    </>
  );

  if (isCompact) {
    // Empty parts are left out, so the label reads like 'Ana. Rooftop set. See you there' or just
    // 'Ana. See you there'.
    const spoken = [displayPulseCreatorName(post.creatorName, t), post.title, body]
      .filter(Boolean)
      .join('. ');
    return (
      <Touchable accessibilityLabel={spoken} onPress={() => onOpenPost(post)} style={styles.card}>
        <PulsePostByline post={post} opensProfile={false} />
        {words}
        {label ? (
          <Text variant="metadata" color="v3TextSecondary" numberOfLines={1}>
            {label}
          </Text>
        ) : null}
      </Touchable>
    );
  }

  // Counts from the post come first, so a count key in the social props replaces them, even if its
  // value is undefined. Without a context handler, the context row opens the post.
  return (
    <View role="article" style={styles.card} testID={`pulse-post-${post.id}`}>
      <PulsePostByline post={post} />
      <PulsePostPicture post={post} />
      {words}
      {label ? <PulsePostContextRow label={label} onPress={() => (openContext ?? onOpenPost)(post)} /> : null}
      <View style={styles.footer}>
        <PulseSocialRow
          likeCount={likeCount}
          commentCount={commentCount}
          repostCount={repostCount}
          {...social}
          subject="post"
        />
        <Touchable onPress={() => onOpenPost(post)} style={styles.open}>
          <Text variant="label" color="v3Accent">
            {t('pulse.postDetail.openPost')}
          </Text>
        </Touchable>
      </View>
    </View>
  );
}

/**
 * The negative margins make up for the 48-point button: of the gap of 10 and the padding of 14, 4
 * points remain above and 4 below the footer.
 */
const sheet = StyleSheet.create({
  card: { ...PULSE_PANEL, gap: 10, padding: 14 },
  footer: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: -6, marginBottom: -10 },
  open: { minHeight: 48, justifyContent: 'center', marginLeft: 'auto' },
});
