import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { SceneImage } from '@design/media/SceneImage';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { resizedImageUrl } from '@/domain/imagery/imageResizing';

type ShareCardProps = {
  isMe: boolean;
  writtenBy: string;
  kicker: string;
  title: string;
  picture?: string;
  placeholder?: ReactNode;
  badge?: ReactNode;
  details?: readonly (string | undefined)[];
  actionLabel: string;
  accessibilityLabel: string;
  tall?: boolean;
  onPress?: () => void;
  testID: string;
};

export function ShareCard({
  isMe,
  writtenBy,
  kicker,
  title,
  picture,
  placeholder,
  badge,
  details = [],
  actionLabel,
  accessibilityLabel,
  tall = false,
  onPress,
  testID,
}: ShareCardProps) {
  const styles = useEditionStyles(sheet);
  const uri = resizedImageUrl(picture);
  const shownDetails = details.filter(Boolean);

  return (
    <Touchable
      accessibilityLabel={accessibilityLabel}
      accessibilityValue={{ text: [...shownDetails, writtenBy].join(', ') }}
      disabled={!onPress}
      onPress={onPress}
      style={[styles.card, isMe && styles.own]}
      testID={testID}
    >
      <View style={[styles.picture, tall && styles.tall]}>
        {uri ? <SceneImage source={{ uri }} style={StyleSheet.absoluteFill} /> : placeholder}
        {badge}
      </View>
      <View style={styles.texts}>
        <Text variant="eyebrow" color="v3Accent">
          {kicker}
        </Text>
        <Text variant="cardTitle" numberOfLines={3}>
          {title}
        </Text>
        {shownDetails.map((detail) => (
          <Text key={detail} variant="supporting" color="v3TextSecondary" numberOfLines={1}>
            {detail}
          </Text>
        ))}
        {onPress && (
          <Text variant="label" color="v3Accent" style={styles.action}>
            {actionLabel}
          </Text>
        )}
      </View>
    </Touchable>
  );
}

export function ShareUnavailable() {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  return (
    <View style={styles.unavailable}>
      <Text variant="supporting" color="v3TextMuted">
        {t('messaging.sharedUnavailable')}
      </Text>
    </View>
  );
}

const sheet = StyleSheet.create({
  card: {
    width: 236,
    maxWidth: '100%',
    borderRadius: 18,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.bgSurfaceRaised,
    overflow: 'hidden',
  },
  own: { borderColor: Colors.v3Accent },
  picture: {
    alignItems: 'center',
    justifyContent: 'center',
    height: 130,
    backgroundColor: Colors.v3Control,
  },
  tall: { height: 230 },
  texts: { gap: 4, padding: 12 },
  action: { marginTop: 4 },
  unavailable: { padding: 14, borderRadius: 18, backgroundColor: Colors.v3Control },
});
