import { useIsFocused, useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';

import { Icon } from '@design/media/Icon';
import { Badge } from '@design/surfaces/Badge';
import type { TranslationKey } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isUuid } from '@/core/text/uuid';
import { joinLine } from '@/domain/events/labels/displayText';
import type { EventLifecycle } from '@/domain/events/time/eventLifecycle';
import type { DmMessageContent } from '@/domain/messages/dmMessage';
import { formatSharedEventTime } from '@/domain/messages/sharedEventTime';
import { useCreatorMedia } from '@/hooks/media/useCreatorMedia';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchSharedEvent } from '@/services/messages/sharedEvent';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';

import { ShareCard, ShareUnavailable } from './ShareCard';

type SharedEventMessageCardProps = { content: DmMessageContent; isMe: boolean; writtenBy: string };

const OFF_LABELS = new Map<EventLifecycle, TranslationKey>([
  ['cancelled', 'create.statusBadge.cancelled'],
  ['postponed', 'create.statusBadge.postponed'],
  ['ended', 'create.statusBadge.ended'],
]);

export function SharedEventMessageCard({ content, isMe, writtenBy }: SharedEventMessageCardProps) {
  const { t, language } = useAppTranslation();
  const router = useRouter();
  const { eventId, eventName, eventThumbnail, eventTime, eventVenue } = content;
  const { stillUrl } = useCreatorMedia(eventThumbnail);
  const { data: current } = useScopedRead(
    isUuid(eventId) ? eventId : null,
    () => fetchSharedEvent(eventId ?? ''),
    { isInView: useIsFocused() },
  );
  const read = eventName ? { title: eventName, startsAt: eventTime, venue: eventVenue } : null;
  const event = current === undefined ? read : current;
  if (!event) return <ShareUnavailable />;

  const { title, startsAt, venue } = event;
  const off = current && OFF_LABELS.get(current.lifecycle);
  return (
    <ShareCard
      isMe={isMe}
      writtenBy={writtenBy}
      kicker={t(isMe ? 'messaging.youSentAnEvent' : 'messaging.sentAnEvent')}
      title={title}
      picture={stillUrl}
      placeholder={<Icon name="calendar-outline" size={32} color="v3TextMuted" />}
      badge={off && <Badge tone="photo" label={t(off)} style={styles.badge} />}
      details={[formatSharedEventTime(startsAt, language), venue]}
      actionLabel={t('common.viewEvent')}
      accessibilityLabel={joinLine(t('inbox.viewSharedEventA11y', { name: title }), off && t(off))}
      onPress={eventId ? () => pushEventDetailOnce(router, { id: eventId }) : undefined}
      testID="shared-event"
    />
  );
}

const styles = StyleSheet.create({ badge: { position: 'absolute', top: 10, left: 10 } });
