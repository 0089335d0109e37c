/*
 * Renders the like, save, comment and repost buttons for an event or a post. A button appears only
 * if its handler is given, so callers choose the set through the handlers. The row keeps no state:
 * flags and counts come in as props, and presses go straight to the callers' handlers.
 */
import { StyleSheet, View } from 'react-native';

import { useEditionColors } from '@design/theme/theme';

import { BookmarkButton } from '@/components/events/card/BookmarkButton';
import { CommentButton } from '@/components/social/engagement/CommentButton';
import { LikeButton } from '@/components/social/engagement/LikeButton';
import { RepostButton } from '@/components/social/engagement/RepostButton';

const ICON_SIZE = 18;

/**
 * A flag or count without its handler shows nothing. Missing flags are treated as false by the
 * row.
 */
export interface PulseSocialActions {
  isLiked?: boolean;
  likeCount?: number;
  onLikePress?: () => void;
  isSaved?: boolean;
  onSavePress?: () => void;
  isReposted?: boolean;
  repostCount?: number;
  onRepostPress?: () => void;
  commentCount?: number;
  onCommentPress?: () => void;
}

/**
 * Also lets a card find out beforehand whether the row would be empty, so both use the same rule.
 */
export function hasSocialActions({
  onLikePress,
  onSavePress,
  onRepostPress,
  onCommentPress,
}: PulseSocialActions) {
  return [onLikePress, onSavePress, onRepostPress, onCommentPress].some(Boolean);
}

/** Posts are meant to be answered, so their comment button comes before the repost button. */
export function PulseSocialRow({ subject, ...actions }: PulseSocialActions & { subject: 'event' | 'post' }) {
  const colors = useEditionColors();
  // This return must stay below the hook above, because hooks have to run in the same order on
  // every render.
  if (!hasSocialActions(actions)) return null;

  const {
    isLiked = false,
    isSaved = false,
    isReposted = false,
    likeCount,
    repostCount,
    commentCount,
  } = actions;
  const { onLikePress, onSavePress, onRepostPress, onCommentPress } = actions;
  // Built once and placed in one of two spots. With all handlers set, an event shows like, save,
  // repost, comment, and a post shows like, save, comment, repost.
  const comment = onCommentPress && (
    <CommentButton
      commentCount={commentCount}
      onPress={onCommentPress}
      size={ICON_SIZE}
      testID="pulse-comment-button"
    />
  );

  return (
    <View style={styles.row} testID="pulse-social-action-row">
      {onLikePress && (
        <LikeButton
          isLiked={isLiked}
          likeCount={likeCount}
          onPress={onLikePress}
          size={ICON_SIZE}
          testID="pulse-like-button"
        />
      )}
      {onSavePress && (
        <BookmarkButton
          isBookmarked={isSaved}
          onPress={onSavePress}
          size={ICON_SIZE}
          inactiveColor={colors.v3TextSecondary}
          testID="pulse-save-button"
        />
      )}
      {subject === 'post' && comment}
      {onRepostPress && (
        <RepostButton
          isReposted={isReposted}
          repostCount={repostCount}
          onPress={onRepostPress}
          size={ICON_SIZE}
          testID="pulse-repost-button"
        />
      )}
      {subject === 'event' && comment}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    flexShrink: 1,
    alignItems: 'center',
    columnGap: 8,
    marginLeft: -8,
  },
});
