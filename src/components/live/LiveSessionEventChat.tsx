import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { groupProps } from '@design/states/groupProps';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CommentComposer } from '@/components/comments/CommentComposer';
import { CommentList } from '@/components/comments/CommentList';
import { useCommentThread } from '@/hooks/comments/useCommentThread';
import { useSignInToComment } from '@/hooks/comments/useSignInToComment';

export function LiveSessionEventChat({ eventId, compact = false }: { eventId: string; compact?: boolean }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const thread = useCommentThread('event', eventId);
  const isQuiet = thread.comments.length === 0 && !thread.isLoading && !thread.error;
  const signIn = useSignInToComment(thread.target);

  return (
    <View style={compact && styles.compact}>
      <View {...groupProps('group', t('live.chat.a11y'))} testID="live-event-chat">
        <Text variant="label" color="v3TextSecondary" style={styles.heading}>
          {t('live.chat.heading')}
        </Text>
        <View style={compact ? styles.shortList : styles.list}>
          {isQuiet ? (
            <Text variant="supporting" color="v3TextMuted" style={styles.heading}>
              {t('live.chat.empty')}
            </Text>
          ) : (
            <CommentList thread={thread} emptyTitle={t('live.chat.empty')} isCompact={compact} />
          )}
        </View>
        {thread.viewerId ? (
          <CommentComposer thread={thread} placeholder={t('live.chat.placeholder')} />
        ) : (
          <GhostButton label={t('live.chat.signInToComment')} onPress={signIn} />
        )}
      </View>
    </View>
  );
}

const sheet = StyleSheet.create({
  compact: { borderRadius: 18, overflow: 'hidden', backgroundColor: Colors.overlayStrong },
  heading: { paddingTop: 8, paddingBottom: 6, paddingHorizontal: 16 },
  list: { height: 140 },
  shortList: { height: 96 },
});
