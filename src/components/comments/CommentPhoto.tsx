import { StyleSheet } from 'react-native';

import { SceneImage } from '@design/media/SceneImage';
import { Badge } from '@design/surfaces/Badge';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { clamp } from '@/core/values/numbers';
import { type Comment, hasPhotoInReview } from '@/domain/comments/comment';
import { useDmMediaUrl } from '@/hooks/messages/useDmMediaUrl';

const MAX_WIDTH = 240;

interface CommentPhotoProps {
  comment: Comment;
  isOwn: boolean;
  isThumbnail?: boolean;
}

export function CommentPhoto({ comment, isOwn, isThumbnail }: CommentPhotoProps) {
  const { t } = useAppTranslation();
  const uri = useDmMediaUrl(comment.mediaUrl);

  if (hasPhotoInReview(comment)) {
    if (!isOwn) return null;
    // A comment that isn't sent yet has a delivery state. Its photo isn't in review.
    return comment.delivery ? (
      <Badge icon="image-outline" tone="neutral" label={t('comments.photo')} style={styles.review} />
    ) : (
      <Badge icon="time-outline" tone="neutral" label={t('comments.photoInReview')} style={styles.review} />
    );
  }
  if (!uri) return null;

  const { mediaWidth, mediaHeight } = comment;
  const height = clamp(mediaWidth && mediaHeight ? (MAX_WIDTH * mediaHeight) / mediaWidth : 180, 120, 240);
  return (
    <SceneImage
      source={{ uri }}
      contentFit="cover"
      accessibilityLabel={t('comments.photo')}
      style={isThumbnail ? styles.thumbnail : [styles.photo, { height }]}
    />
  );
}

const styles = StyleSheet.create({
  review: { alignSelf: 'flex-start' },
  photo: { width: '100%', maxWidth: MAX_WIDTH, borderRadius: 14 },
  thumbnail: { width: 56, height: 56, borderRadius: 10 },
});
