import { useRouter } from 'expo-router';

import { Icon } from '@design/media/Icon';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { DmMessageContent } from '@/domain/messages/dmMessage';
import { formatSharedEventTime } from '@/domain/messages/sharedEventTime';
import { useCreatorMedia } from '@/hooks/media/useCreatorMedia';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';

import { ShareCard, ShareUnavailable } from './ShareCard';

type SharedEventMessageCardProps = { content: DmMessageContent; isMe?: boolean };

export function SharedEventMessageCard({ content, isMe = false }: SharedEventMessageCardProps) {
  const { t, language } = useAppTranslation();
  const router = useRouter();
  const { eventId, eventName, eventThumbnail, eventTime, eventVenue } = content;
  const { stillUrl } = useCreatorMedia(eventThumbnail);
  if (!eventName && !eventId) return <ShareUnavailable />;

  return (
    <ShareCard
      isMe={isMe}
      kicker={t(isMe ? 'messaging.youSentAnEvent' : 'messaging.sentAnEvent')}
      title={eventName ?? t('common.event')}
      picture={stillUrl}
      placeholder={<Icon name="calendar-outline" size={32} color="v3TextMuted" />}
      details={[formatSharedEventTime(eventTime, language), eventVenue]}
      actionLabel={t('common.viewEvent')}
      accessibilityLabel={t('inbox.viewSharedEventA11y', {
        name: eventName ?? t('inbox.sharedEventFallback'),
      })}
      onPress={eventId ? () => pushEventDetailOnce(router, { id: eventId }) : undefined}
      testID="shared-event"
    />
  );
}
