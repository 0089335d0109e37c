import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { Touchable } from '@design/buttons/Touchable';
import { useResponsive } from '@design/layout/useResponsive';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { Text } from '@design/text/Text';
import { Colors } from '@design/tokens/colors';
import { withAlpha } from '@design/tokens/colorValue';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CommentComposer } from '@/components/comments/CommentComposer';
import { CommentList } from '@/components/comments/CommentList';
import { CommentButton } from '@/components/social/engagement/CommentButton';
import { LikeButton } from '@/components/social/engagement/LikeButton';
import { resolveCommentAuthorDisplayName } from '@/domain/comments/commentAuthor';
import type { StoryItem } from '@/domain/stories/storyItem';
import type { StorySocialTarget } from '@/domain/stories/storyTargets';
import { useCommentThread } from '@/hooks/comments/useCommentThread';
import { useResumedComment, useSignInToComment } from '@/hooks/comments/useSignInToComment';
import { useStoryActions } from '@/hooks/stories/useStoryActions';

const PREVIEWED_COMMENTS = 2;

interface StoryViewerSocialDockProps {
  story: StoryItem;
  target: StorySocialTarget;
  /** Shows the buttons in a column beside the media, instead of in a row below it. */
  isImmersive: boolean;
  hasReplyField: boolean;
  areCommentsOpen: boolean;
  onCommentsOpenChange: (isOpen: boolean) => void;
  /** Whether the item to share is being loaded. */
  isSharing: boolean;
  onSharingChange: (isSharing: boolean) => void;
  onDelete?: () => void;
  /** Called after a moderator has removed the story. */
  onRemoved: () => void;
}

export function StoryViewerSocialDock({
  story,
  target,
  isImmersive,
  hasReplyField,
  areCommentsOpen,
  onCommentsOpenChange,
  isSharing,
  onSharingChange,
  onDelete,
  onRemoved,
}: StoryViewerSocialDockProps) {
  const { t } = useAppTranslation();
  const { isCompact } = useResponsive();
  const thread = useCommentThread(target.contentType, target.contentId);
  const { isLiked, like, share, report } = useStoryActions(story, target, { onRemoved, onSharingChange });
  const askToSignIn = useSignInToComment(thread.target);
  const openComments = () => onCommentsOpenChange(true);
  useResumedComment(thread.target, openComments);
  const preview = isImmersive ? [] : thread.comments.filter(({ body }) => body).slice(-PREVIEWED_COMMENTS);

  function signIn() {
    onCommentsOpenChange(false);
    askToSignIn();
  }

  return (
    <View style={styles.dock}>
      {preview.map(({ id, body, authorDisplayName, authorUsername }) => (
        <Text key={id} variant="supporting" numberOfLines={1}>
          <Text style={styles.author}>
            {resolveCommentAuthorDisplayName(authorDisplayName, authorUsername)}
          </Text>{' '}
          {body}
        </Text>
      ))}
      <View style={[styles.actions, !isImmersive && styles.row, hasReplyField && styles.flush]}>
        {!isImmersive && !hasReplyField && (
          <Touchable onPress={openComments} style={styles.prompt}>
            <Text variant="body" numberOfLines={1}>
              {t(isCompact ? 'stories.addCommentShort' : 'stories.addComment')}
            </Text>
          </Touchable>
        )}
        <LikeButton isLiked={isLiked} inactiveColor={Colors.v3PhotoText} onPress={like} testID="story-like" />
        <CommentButton
          commentCount={thread.commentCount}
          foregroundColor={Colors.v3PhotoText}
          onPress={openComments}
          testID="story-comments"
        />
        {share && (
          <IconButton
            variant="plain"
            size={44}
            icon="share-outline"
            accessibilityLabel={t('common.share')}
            busy={isSharing}
            onPress={share}
          />
        )}
        {report && (
          <IconButton
            variant="plain"
            size={44}
            icon="flag-outline"
            accessibilityLabel={t('comments.report')}
            onPress={report}
          />
        )}
        {onDelete && (
          <IconButton
            variant="plain"
            size={44}
            icon="trash-outline"
            accessibilityLabel={t('common.delete')}
            onPress={onDelete}
            testID="story-delete"
          />
        )}
      </View>
      <BottomSheet
        visible={areCommentsOpen}
        onClose={() => onCommentsOpenChange(false)}
        title={t('stories.commentsTitle')}
        scroll={false}
        heightRatio={0.6}
        footer={!thread.viewerId && <OvActionButton label={t('stories.signInToComment')} onPress={signIn} />}
        testID="story-comments-sheet"
      >
        <CommentList thread={thread} emptyTitle={t('stories.noComments')} />
        {thread.viewerId && <CommentComposer thread={thread} placeholder={t('stories.addComment')} />}
      </BottomSheet>
    </View>
  );
}

const styles = StyleSheet.create({
  dock: { gap: 4 },
  author: { fontWeight: '700' },
  actions: { alignItems: 'center', marginTop: 6 },
  row: { flexDirection: 'row' },
  flush: { marginLeft: -10 },
  prompt: {
    flex: 1,
    justifyContent: 'center',
    minHeight: 44,
    marginRight: 6,
    paddingHorizontal: 16,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: withAlpha(Colors.v3PhotoText, 0.4),
  },
});
