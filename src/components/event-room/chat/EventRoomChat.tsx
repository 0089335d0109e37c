import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { Text } from '@design/text/Text';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CommentList } from '@/components/comments/CommentList';
import { getCommentKey } from '@/domain/comments/comment';
import type { CommentThread } from '@/hooks/comments/useCommentThread';
import type { useEventRoomPresence } from '@/hooks/event-room/useEventRoomPresence';
import { useTypingLine } from '@/hooks/event-room/useTypingLine';
import { openExternalUrlOrAlert } from '@/services/share/externalLinks';
import { useCommentDraftStore } from '@/stores/comments/useCommentDraftStore';

import { EventRoomAdmissionQuestionCard } from './EventRoomAdmissionQuestionCard';
import { RoomComposer } from './RoomComposer';
import { V6EventChatDeliveryStatus } from './V6EventChatDeliveryStatus';

const EVENT_ROOM_QUICK_PROMPTS = ['going', 'vibe', 'meeting', 'worthIt'] as const;

type EventRoomChatProps = {
  thread: CommentThread;
  presence: ReturnType<typeof useEventRoomPresence>;
  isBlockedUser: (userId: string) => boolean;
  ticketUrl?: string | null;
  asksAboutCover: boolean;
  socialActions: ReactNode;
};

/**
 * Returns "sending" or "failed" if one of the viewer's messages isn't stored yet. Returns "accepted" if the newest
 * message in the chat is one that the viewer has just sent.
 */
function useDeliveryState({ comments, viewerId }: CommentThread) {
  const [sentId, setSentId] = useState<string | null>(null);
  const unconfirmed = comments.findLast(({ delivery }) => delivery);
  if (unconfirmed && unconfirmed.clientMutationId !== sentId) setSentId(unconfirmed.clientMutationId);

  const newest = comments.at(-1);
  const isAccepted = sentId !== null && newest?.userId === viewerId && newest.clientMutationId === sentId;
  return {
    state: unconfirmed?.delivery ?? (isAccepted ? 'accepted' : null),
    isUnanswered: unconfirmed?.isUnanswered,
  } as const;
}

export function EventRoomChat({
  thread,
  presence,
  isBlockedUser,
  ticketUrl,
  asksAboutCover,
  socialActions,
}: EventRoomChatProps) {
  const { t } = useAppTranslation();
  const coverQuestion = t('events.eventRoomAdmissionQuestion');
  const { target } = thread;
  const suggest = (text: string) => useCommentDraftStore.getState().setDraft(target, text);
  useEffect(() => {
    if (!asksAboutCover) return;
    void useCommentDraftStore
      .getState()
      .recallDrafts()
      .then(() => {
        const { drafts, setDraft } = useCommentDraftStore.getState();
        if (!drafts[getCommentKey(target)]) setDraft(target, coverQuestion);
      });
  }, [asksAboutCover, coverQuestion, target]);
  const delivery = useDeliveryState(thread);
  const typing = useTypingLine({
    eventId: target.contentId,
    members: presence.members,
    comments: thread.comments,
    isHidden: (userId) => userId === thread.viewerId || isBlockedUser(userId),
  });

  const admission = (
    <View style={styles.admission}>
      <EventRoomAdmissionQuestionCard
        onAskQuestion={thread.canWrite ? () => suggest(coverQuestion) : undefined}
        onOpenTickets={ticketUrl ? () => void openExternalUrlOrAlert(ticketUrl) : undefined}
      />
    </View>
  );
  const prompts = (
    <View style={styles.prompts}>
      {EVENT_ROOM_QUICK_PROMPTS.map((prompt) => t(`eventRoom.chat.prompts.${prompt}`)).map((text) => (
        <OvChip key={text} compact label={text} onPress={() => suggest(text)} />
      ))}
    </View>
  );

  return (
    <>
      {socialActions}
      <CommentList
        thread={thread}
        header={asksAboutCover ? admission : undefined}
        emptyTitle={t('eventRoom.chat.emptyTitle')}
        emptyBody={t('eventRoom.chat.emptyBody')}
        emptyAccessory={thread.canWrite ? prompts : undefined}
      />
      <View style={styles.status}>
        {!(typing && delivery.state === 'accepted') && <V6EventChatDeliveryStatus {...delivery} />}
        {typing && (
          <Text variant="metadata" color="v3Accent">
            {t(`events.${typing.key}`, typing.params)}
          </Text>
        )}
      </View>
      <RoomComposer
        thread={thread}
        placeholder={t('eventRoom.chat.placeholder')}
        onTyping={presence.setTyping}
      />
    </>
  );
}

const styles = StyleSheet.create({
  admission: { paddingHorizontal: Spacing.screenPadding, paddingBottom: 8 },
  prompts: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: Spacing.screenPadding,
  },
  status: { gap: 4, minHeight: 24, paddingHorizontal: Spacing.screenPadding, paddingBottom: 6 },
});
