import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { SceneImage } from '@design/media/SceneImage';
import { Text } from '@design/text/Text';
import { AlwaysDark } from '@design/theme/AlwaysDark';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { brandAssets } from '@/domain/imagery/catalog/brandAssets';
import { onboardingImages } from '@/domain/imagery/catalog/fallbackMedia';
import {
  formatNotificationCanonicalDate,
  resolveNotificationDisplayBody,
  resolveNotificationDisplayTitle,
} from '@/domain/notifications/displayText';
import type { NotificationItem } from '@/domain/notifications/notificationItem';

import { showsAsUnread } from './cardState';
import { PriorityDot } from './PriorityDot';

interface NotificationCardWelcomeProps {
  item: NotificationItem;
  onPress: (item: NotificationItem) => void;
}

export function NotificationCardWelcome({ item, onPress }: NotificationCardWelcomeProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const title = resolveNotificationDisplayTitle(item, t);
  const body = resolveNotificationDisplayBody(item, t);
  const date = formatNotificationCanonicalDate(item.createdAt, t);
  const isUnread = showsAsUnread(item);

  return (
    <Touchable
      accessibilityLabel={`${title}. ${body}`}
      accessibilityValue={{ text: date }}
      onPress={() => onPress(item)}
      style={[styles.card, isUnread ? styles.unread : styles.read]}
      testID={`notification-card-${item.id}`}
    >
      <View>
        <AlwaysDark>
          <BrandMark />
        </AlwaysDark>
        <PriorityDot priority={item.priority} visible={isUnread} />
      </View>
      <View style={styles.texts}>
        <Text variant="cardTitle">{title}</Text>
        <Text variant="supporting" color="v3TextSecondary">
          {body}
        </Text>
        <Text variant="metadata" color="v3TextSecondary">
          {date}
        </Text>
      </View>
      <SceneImage source={onboardingImages.welcomeBackground.src} style={styles.picture} />
    </Touchable>
  );
}

/** The mark is pale, so it needs a dark background. */
function BrandMark() {
  const styles = useEditionStyles(sheet);
  return (
    <View style={styles.mark}>
      <SceneImage source={brandAssets.inAppMark.src} contentFit="contain" style={styles.monogram} />
    </View>
  );
}

const sheet = StyleSheet.create({
  card: { flexDirection: 'row', gap: 12, padding: 14, borderRadius: 18, borderWidth: 1 },
  unread: { borderColor: Colors.createPurple, backgroundColor: Colors.createPurpleTint18 },
  read: { borderColor: Colors.v3PanelBorder, backgroundColor: Colors.v3Panel, opacity: 0.9 },
  mark: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 44,
    height: 44,
    borderRadius: 22,
    backgroundColor: Colors.v3Control,
  },
  monogram: { width: 26, height: 26 },
  texts: { flex: 1, gap: 3 },
  picture: { width: 82, height: 82, borderRadius: 14 },
});
