/*
 * Puts the comment list and the composer of one room on the same thread.
 */
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CommentList } from '@/components/comments/CommentList';
import { RoomComposer } from '@/components/event-room/chat/RoomComposer';
import { useCommentThread } from '@/hooks/comments/useCommentThread';

export function SessionChat({ roomId }: { roomId: string }) {
  const { t } = useAppTranslation();
  // Created once here and handed to both children, so that they work on the same thread object
  // instead of opening one each.
  const thread = useCommentThread('social_room', roomId);
  return (
    <>
      <CommentList
        thread={thread}
        emptyTitle={t('festivalHub.chatEmptyTitle')}
        emptyBody={t('festivalHub.chatEmptyBody')}
      />
      <RoomComposer thread={thread} placeholder={t('festivalHub.chatPlaceholder')} />
    </>
  );
}
