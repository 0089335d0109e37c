import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable, type TouchableProps } from '@design/buttons/Touchable';
import { Avatar } from '@design/media/Avatar';
import { Icon } from '@design/media/Icon';
import { LiveText } from '@design/states/LiveRegion';
import { Text } from '@design/text/Text';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { RelativeTime } from '@/components/lists/RelativeTime';
import type { Comment } from '@/domain/comments/comment';
import { resolveCommentAuthorDisplayName } from '@/domain/comments/commentAuthor';
import { COMMON_COMMENT_REACTIONS, type ReactionSummary } from '@/domain/comments/reactions';
import { MAX_MESSAGE_LINES } from '@/domain/messages/chatPolicy';
import { localizeMemberName } from '@/domain/profile/displayNames';
import type { CommentActions } from '@/hooks/comments/useCommentThread';
import { useOpenMember } from '@/hooks/shell/useOpenMember';

import { CommentPhoto } from './CommentPhoto';
import { ReactionRow } from './ReactionRow';
import { ReplyQuote } from './ReplyQuote';

type CommentItemProps = {
  comment: Comment;
  replyAuthor?: string;
  replyText?: string;
  reactions?: readonly ReactionSummary[];
  isOwn: boolean;
  canWrite: boolean;
  isCompact?: boolean;
  actions: CommentActions;
};

interface ActionProps extends Pick<TouchableProps, 'onPress' | 'aria-expanded'> {
  label: string;
}

function Action({ label, ...props }: ActionProps) {
  return (
    <Touchable {...props} hitSlop={8} style={styles.action}>
      <Text variant="metadata" color="v3TextMuted">
        {label}
      </Text>
    </Touchable>
  );
}

function withCommonChoices(reactions: readonly ReactionSummary[]): ReactionSummary[] {
  const notGiven = COMMON_COMMENT_REACTIONS.filter(
    (choice) => !reactions.some(({ reaction }) => reaction === choice),
  );
  return [...reactions, ...notGiven.map((reaction) => ({ reaction, count: 0, reactedByMe: false }))];
}

export const CommentItem = memo(function CommentItem({
  comment,
  replyAuthor,
  replyText,
  reactions = [],
  isOwn,
  canWrite,
  isCompact,
  actions,
}: CommentItemProps) {
  const { t } = useAppTranslation();
  const openMember = useOpenMember();
  const [isPicking, setIsPicking] = useState(false);
  const name = localizeMemberName(
    resolveCommentAuthorDisplayName(comment.authorDisplayName, comment.authorUsername),
    t,
  );

  function react(reaction: ReactionSummary) {
    setIsPicking(false);
    actions.react(comment, reaction);
  }

  const photo = <CommentPhoto comment={comment} isOwn={isOwn} isThumbnail={isCompact} />;

  return (
    <View testID="comment" style={[styles.comment, comment.delivery === 'sending' && styles.sending]}>
      <Avatar uri={comment.authorAvatarUrl} name={name} size={32} />
      <View style={styles.column}>
        <View style={styles.header}>
          <Touchable
            role="link"
            accessibilityLabel={t('a11y.viewProfileOf', { name })}
            hitSlop={8}
            onPress={() =>
              openMember({
                userId: comment.userId,
                displayName: name,
                username: comment.authorUsername,
                avatarUrl: comment.authorAvatarUrl,
              })
            }
            style={styles.author}
          >
            <Text variant="label" numberOfLines={1}>
              {name}
            </Text>
          </Touchable>
          {comment.authorIsVerified && <Icon name="checkmark-circle" size={14} color="v3Accent" />}
          {comment.delivery === 'sending' ? (
            <Text variant="metadata" color="v3TextMuted">
              {t('comments.sending')}
            </Text>
          ) : (
            <RelativeTime since={comment.createdAt} />
          )}
        </View>

        {replyAuthor && replyText ? <ReplyQuote authorLabel={replyAuthor} bodyPreview={replyText} /> : null}
        {comment.body ? (
          <Text variant="body" numberOfLines={MAX_MESSAGE_LINES}>
            {comment.body}
          </Text>
        ) : null}
        {!isCompact && photo}
        <View style={styles.below}>
          {comment.delivery === 'failed' && (
            <View style={styles.actions}>
              <LiveText variant="metadata" color="createError" role="alert">
                {t(comment.isUnanswered ? 'errors.unansweredTitle' : 'comments.notSent')}
              </LiveText>
              <Action label={t('common.retry')} onPress={() => actions.retry(comment)} />
              <Action label={t('comments.discard')} onPress={() => actions.discard(comment)} />
            </View>
          )}
          {canWrite && !comment.delivery && (
            <View style={styles.actions}>
              <Action label={t('comments.reply')} onPress={() => actions.reply(comment)} />
              <Action
                label={t('comments.react')}
                aria-expanded={isPicking}
                onPress={() => setIsPicking(!isPicking)}
              />
              {isOwn ? (
                <Action label={t('common.delete')} onPress={() => actions.confirmDelete(comment)} />
              ) : (
                <Action label={t('comments.report')} onPress={() => actions.report(comment)} />
              )}
            </View>
          )}
          <ReactionRow
            reactions={isPicking ? withCommonChoices(reactions) : reactions}
            disabled={!canWrite}
            onToggle={react}
          />
        </View>
      </View>
      {isCompact && photo}
    </View>
  );
});

const styles = StyleSheet.create({
  comment: { flexDirection: 'row', gap: 12, paddingHorizontal: Spacing.screenPadding, paddingVertical: 8 },
  sending: { opacity: 0.7 },
  column: { flex: 1, gap: 4 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  author: { flexShrink: 1 },
  // The choice of reactions is drawn above the "React" button, but comes after it in the focus order.
  below: { flexDirection: 'column-reverse', gap: 4 },
  actions: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 18 },
  action: { minHeight: 28, justifyContent: 'center' },
});
