import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Avatar } from '@design/media/Avatar';
import { Icon, type IconName } from '@design/media/Icon';
import { SceneImage } from '@design/media/SceneImage';
import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { useHasLargeText } from '@design/text/useFontScale';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isKeyOf } from '@/core/values/read';
import { resizedImageUrl } from '@/domain/imagery/imageResizing';
import {
  formatNotificationCanonicalDate,
  resolveNotificationActorLabel,
  resolveNotificationDisplayBody,
  resolveNotificationDisplayContextLine,
  resolveNotificationDisplayTitle,
  resolveNotificationIconLabel,
  shouldRenderNotificationBody,
} from '@/domain/notifications/displayText';
import { resolveNotificationActorUserId } from '@/domain/notifications/notificationDestinations';
import type { NotificationItem } from '@/domain/notifications/notificationItem';
import { readEventIdFromNotification } from '@/domain/notifications/notificationSemantics';
import { resolveNotificationCountdownBadgeLabel } from '@/domain/notifications/startReminders';
import { isIntelligenceSuggestionItem } from '@/domain/notifications/suggestions';
import { useCreatorMedia } from '@/hooks/media/useCreatorMedia';

import { showsAsUnread } from './cardState';
import { PriorityDot } from './PriorityDot';

interface NotificationMainRowProps {
  item: NotificationItem;
  onPress: (item: NotificationItem) => void;
  onPressActorProfile: (item: NotificationItem) => void;
}

export function NotificationMainRow({ item, onPress, onPressActorProfile }: NotificationMainRowProps) {
  const { t } = useAppTranslation();
  const title = resolveNotificationDisplayTitle(item, t);
  const body = resolveNotificationDisplayBody(item, t);

  return (
    <View style={styles.row}>
      <ActorColumn item={item} onPress={onPressActorProfile} />
      <Touchable
        accessibilityLabel={[title, body].filter(Boolean).join('. ')}
        accessibilityValue={{ text: formatNotificationCanonicalDate(item.createdAt, t) }}
        onPress={() => onPress(item)}
        style={styles.main}
        testID={`notification-card-main-${item.id}`}
      >
        <Texts item={item} title={title} body={body} />
        <Thumbnail item={item} />
      </Touchable>
    </View>
  );
}

function ActorColumn({
  item,
  onPress,
}: {
  item: NotificationItem;
  onPress: (item: NotificationItem) => void;
}) {
  const { t } = useAppTranslation();
  const colored = useEditionStyles(sheet);
  const userId = resolveNotificationActorUserId(item);
  const label = resolveNotificationIconLabel(item);
  const symbol = isKeyOf(SYMBOLS, label) ? SYMBOLS[label] : undefined;
  const picture = (
    <View>
      {item.actorAvatar ? (
        <Avatar uri={item.actorAvatar} name={item.actorName} size={AVATAR_SIZE} />
      ) : (
        <View aria-hidden style={colored.icon}>
          {symbol ? (
            <Icon name={symbol} size={20} color="v3Accent" />
          ) : (
            <Text variant="sectionHeading">{label}</Text>
          )}
        </View>
      )}
      <PriorityDot priority={item.priority} visible={showsAsUnread(item)} />
    </View>
  );
  if (!userId) return picture;

  return (
    <Touchable
      accessibilityLabel={t('notifications.viewActorProfileA11y', {
        name: resolveNotificationActorLabel(item.actorName, t),
      })}
      hitSlop={4}
      onPress={() => onPress(item)}
      testID={`notification-actor-${userId}`}
    >
      {picture}
    </Touchable>
  );
}

function Texts({ item, title, body }: { item: NotificationItem; title: string; body: string }) {
  const { t } = useAppTranslation();
  const isSuggestion = isIntelligenceSuggestionItem(item);
  const contextLine = resolveNotificationDisplayContextLine(item, t);

  return (
    <View style={styles.texts}>
      {isSuggestion && (
        <Text variant="eyebrow" color="v3TextMuted" testID="notification-suggestion-label">
          {t('notifications.suggestionLabel')}
        </Text>
      )}
      <Text variant="button" numberOfLines={3}>
        {title}
      </Text>
      {contextLine && (
        <Text variant="metadata" color="v3Accent" numberOfLines={2}>
          {contextLine}
        </Text>
      )}
      {shouldRenderNotificationBody(contextLine, body, title) && (
        <Text variant="supporting" color="v3TextSecondary" numberOfLines={3}>
          {body}
        </Text>
      )}
      {!isSuggestion && (
        <Text variant="metadata" color="v3TextMuted">
          {formatNotificationCanonicalDate(item.createdAt, t)}
        </Text>
      )}
    </View>
  );
}

function Thumbnail({ item }: { item: NotificationItem }) {
  const { t } = useAppTranslation();
  const [failedUrl, setFailedUrl] = useState<string>();
  const hasLargeText = useHasLargeText();
  const { thumbnailUrl, thumbnailBadge } = item;
  const { stillUrl, isLoading } = useCreatorMedia(thumbnailUrl);
  const countdown = resolveNotificationCountdownBadgeLabel(item);
  const hasPicture = isLoading || (stillUrl && stillUrl !== failedUrl);

  return (
    <View style={[styles.end, hasPicture && styles.top]}>
      {hasPicture ? (
        <SceneImage
          source={resizedImageUrl(stillUrl, 'avatar')}
          recyclingKey={item.id}
          onError={() => setFailedUrl(stillUrl)}
          style={styles.thumbnail}
          testID={`notification-event-image-${item.id}`}
        />
      ) : (
        <View style={styles.openHint} testID={`notification-open-hint-${item.id}`}>
          {!hasLargeText && (
            <Text variant="metadata" color="v3TextMuted" style={styles.openLabel}>
              {t(
                readEventIdFromNotification(item)
                  ? 'notifications.actions.viewEvent'
                  : 'notifications.actions.open',
              )}
            </Text>
          )}
          <Icon name="chevron-forward" size={14} color="v3TextMuted" />
        </View>
      )}
      {thumbnailBadge === 'live' && <Badge tone="live" label={t('following.filters.live')} />}
      {countdown && <Badge tone="accent" label={countdown} style={styles.countdown} />}
    </View>
  );
}

const AVATAR_SIZE = 44;

/** Icons that replace the emoji of notifications, because emoji look different on every device. */
const SYMBOLS = {
  '✨': 'sparkles',
  '⚡': 'flash',
  '👥': 'people',
  '★': 'star',
  '⏰': 'alarm',
  '✓': 'shield-checkmark',
  '💬': 'chatbubble-ellipses',
  '📣': 'megaphone',
  '📍': 'location',
  '🕒': 'time',
  '🚪': 'enter',
  '🎒': 'bag-handle',
  '🌧\ufe0f': 'rainy',
  '⚽': 'football',
  '🔥': 'flame',
  '✅': 'checkmark-circle',
} as const satisfies Record<string, IconName>;

const sheet = StyleSheet.create({
  icon: {
    alignItems: 'center',
    justifyContent: 'center',
    width: AVATAR_SIZE,
    height: AVATAR_SIZE,
    borderRadius: AVATAR_SIZE / 2,
    backgroundColor: Colors.v3Control,
  },
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  main: { flex: 1, flexDirection: 'row', gap: 10 },
  texts: { flex: 1, gap: 3 },
  end: { alignItems: 'center', justifyContent: 'center', gap: 6 },
  top: { justifyContent: 'flex-start' },
  openHint: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  openLabel: { maxWidth: 72, textAlign: 'right' },
  countdown: { alignSelf: 'center' },
  thumbnail: { width: 56, height: 56, borderRadius: 12 },
});
