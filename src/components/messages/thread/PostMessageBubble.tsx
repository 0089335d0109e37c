import { useRouter } from 'expo-router';

import { Icon } from '@design/media/Icon';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { DmMessageContent } from '@/domain/messages/dmMessage';
import { useCreatorMedia } from '@/hooks/media/useCreatorMedia';

import { ShareCard, ShareUnavailable } from './ShareCard';

type PostMessageBubbleProps = {
  content: DmMessageContent;
  postId: string;
  isMe: boolean;
  writtenBy: string;
};

export function PostMessageBubble({ content, postId, isMe, writtenBy }: PostMessageBubbleProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { stillUrl } = useCreatorMedia(content.eventThumbnail);
  const title = content.eventName ?? content.authorName;
  if (!title) return <ShareUnavailable />;

  return (
    <ShareCard
      isMe={isMe}
      writtenBy={writtenBy}
      kicker={t(isMe ? 'messaging.youSharedPost' : 'messaging.sharedPost')}
      title={title}
      picture={stillUrl}
      placeholder={<Icon name="newspaper-outline" size={32} color="v3TextMuted" />}
      details={[content.eventName && content.authorName]}
      actionLabel={t('messaging.openSharedPost')}
      accessibilityLabel={t('inbox.viewSharedA11y', { label: title })}
      onPress={() => router.push({ pathname: '/pulse/post/[id]', params: { id: postId } })}
      testID="shared-post"
    />
  );
}
