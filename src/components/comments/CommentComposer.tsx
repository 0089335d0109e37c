import { useEffect, useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { GrowingTextInput } from '@design/forms/GrowingTextInput';
import { LengthNotice } from '@design/forms/LengthNotice';
import { sendOnEnter } from '@design/keyboard/enterKey';
import { keepFieldFocused, returnToField } from '@design/keyboard/fieldFocus';
import { InlineError } from '@design/states/InlineError';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { createClientMutationId } from '@/core/backend/mutationId';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { getCommentKey } from '@/domain/comments/comment';
import { useCommentPhoto } from '@/hooks/comments/useCommentPhoto';
import type { CommentThread } from '@/hooks/comments/useCommentThread';
import { useResumedComment } from '@/hooks/comments/useSignInToComment';
import { useCommentDraftStore } from '@/stores/comments/useCommentDraftStore';

import { AttachedPhoto } from './AttachedPhoto';
import { ReplyQuote } from './ReplyQuote';

const MAX_LENGTH = 2000;

type CommentComposerProps = {
  thread: CommentThread;
  placeholder: string;
  disabled?: boolean;
  bottomInset?: number;
  onTyping?: (isTyping: boolean) => void;
};

function logFailedPost({ target, viewerId }: CommentThread, errorMessage: string): void {
  logFeatureEvent({
    feature: 'comment',
    event: 'post_failed',
    level: 'warn',
    data: { ...target, userId: viewerId, errorCode: 'COMMENT_POST_FAILED', errorMessage },
  });
}

export function CommentComposer({
  thread,
  placeholder,
  disabled,
  bottomInset = 0,
  onTyping,
}: CommentComposerProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const input = useRef<TextInput>(null);
  const { target } = thread;
  const key = getCommentKey(target);
  const text = useCommentDraftStore(({ drafts }) => drafts[key] ?? '');
  const { recallDrafts, setDraft } = useCommentDraftStore.getState();
  const [error, setError] = useState<string | null>(null);
  const { photo, setPhoto, attach, remove, isUploading } = useCommentPhoto(target, setError);

  const { replyTo } = thread;
  const replyToId = replyTo?.id;
  const canWrite = thread.canWrite && !disabled;
  const canSend = canWrite && !isUploading && (text.trim() !== '' || photo !== null);

  const focus = () => input.current?.focus();
  useResumedComment(target, focus);
  useEffect(() => void recallDrafts(), [recallDrafts, thread.viewerId]);
  useEffect(() => {
    if (replyToId) focus();
  }, [replyToId]);

  function changeText(next: string) {
    setDraft(target, next);
    setError(null);
    onTyping?.(next.trim() !== '');
  }

  function send() {
    if (!canSend) return;
    const upload = photo?.upload;
    const repliedTo = thread.comments.find(({ id }) => id === replyToId);
    const draft = {
      body: text,
      parentCommentId: replyToId,
      clientMutationId: createClientMutationId(),
      pendingMedia: upload,
      mediaType: upload && (upload.contentType === 'image/gif' ? ('gif' as const) : ('image' as const)),
      mediaWidth: photo?.width,
      mediaHeight: photo?.height,
    };
    changeText('');
    setPhoto(null);
    thread.cancelReply();

    void thread.addComment(draft, (failure) => {
      // A comment that can be retried stays in the list. A refused comment comes back here to be edited.
      if (failure.retryable) return logFailedPost(thread, failure.key);
      if (repliedTo) thread.actions.reply(repliedTo);
      setError(t(failure.key));
      const typedSince = useCommentDraftStore.getState().drafts[key];
      setDraft(target, [text, typedSince].filter(Boolean).join(' '));
      setPhoto((attachedSince) => attachedSince ?? photo);
    });
  }

  return (
    <View style={[styles.bar, { paddingBottom: 10 + bottomInset }]}>
      <InlineError message={error} />
      <LengthNotice text={text} maxLength={MAX_LENGTH} />
      {replyTo && (
        <View style={styles.reply}>
          <ReplyQuote
            authorLabel={t('comments.replyingTo', { name: replyTo.authorLabel })}
            bodyPreview={replyTo.bodyPreview}
            style={styles.quote}
          />
          <IconButton
            icon="close"
            variant="plain"
            accessibilityLabel={t('comments.cancelReply')}
            onPress={thread.cancelReply}
          />
        </View>
      )}
      {photo && <AttachedPhoto uri={photo.uri} isUploading={isUploading} onRemove={remove} />}
      <View style={styles.row}>
        <IconButton
          icon="image-outline"
          variant="plain"
          accessibilityLabel={t('comments.attachPhoto')}
          disabled={!canWrite || photo !== null}
          onPress={() => void attach()}
        />
        <GrowingTextInput
          ref={input}
          value={text}
          onChangeText={changeText}
          {...sendOnEnter(send)}
          placeholder={placeholder}
          editable={canWrite}
          maxLength={MAX_LENGTH}
          style={styles.input}
        />
        <IconButton
          {...keepFieldFocused}
          icon="arrow-up"
          variant="accent"
          accessibilityLabel={t('comments.send')}
          disabled={!canSend}
          onPress={() => {
            send();
            returnToField(input.current);
          }}
        />
      </View>
    </View>
  );
}

const sheet = StyleSheet.create({
  bar: {
    gap: 8,
    paddingTop: 10,
    paddingLeft: 8,
    paddingRight: 16,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: Colors.divider,
    backgroundColor: Colors.v3Canvas,
  },
  reply: { flexDirection: 'row', alignItems: 'center', paddingLeft: 4 },
  quote: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  input: { marginBottom: 4, backgroundColor: Colors.v3Control },
});
