import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { LiveBanner } from '@/hooks/notifications/useLiveBanner';

interface LiveNowBannerProps {
  banner: LiveBanner;
  onPress: () => void;
  onDismiss: () => void;
}

export function LiveNowBanner({ banner, onPress, onDismiss }: LiveNowBannerProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { kind, eventCount: count, peopleCount = 0, city } = banner;

  return (
    <View style={styles.banner} testID={`notification-banner-${kind}`}>
      <Touchable
        accessibilityLabel={t(`notifications.liveBanner.${kind}.a11y`, { count })}
        onPress={onPress}
        style={styles.main}
      >
        <View style={styles.bolt}>
          <Icon name="flash" size={14} color="v3OnAccent" />
        </View>
        <View style={styles.texts}>
          <Text variant="eyebrow" color="v3Accent">
            {t(`notifications.liveBanner.${kind}.label`)}
          </Text>
          <Text variant="cardTitle">{t(`notifications.liveBanner.${kind}.title`, { count })}</Text>
          {kind === 'go_live' && peopleCount > 0 && city ? (
            <Text variant="supporting" color="v3TextSecondary">
              {t('notifications.liveBanner.go_live.subtitle', { count: peopleCount, city })}
            </Text>
          ) : null}
        </View>
      </Touchable>
      <Touchable
        accessibilityLabel={t('notifications.liveBanner.dismissA11y')}
        hitSlop={8}
        onPress={onDismiss}
        style={styles.dismiss}
      >
        <Text variant="metadata" color="v3TextMuted">
          {t('notifications.dismiss')}
        </Text>
      </Touchable>
    </View>
  );
}

const sheet = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    gap: 8,
    marginTop: 12,
    padding: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: Colors.v3Accent,
    backgroundColor: Colors.bgSurfaceRaised,
  },
  main: { flex: 1, flexDirection: 'row', gap: 12 },
  bolt: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 28,
    height: 28,
    borderRadius: 14,
    backgroundColor: Colors.v3Accent,
  },
  texts: { flex: 1, gap: 2 },
  dismiss: { alignSelf: 'flex-start', justifyContent: 'center', minHeight: 28 },
});
