import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { SceneImage } from '@design/media/SceneImage';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isPresent, unique } from '@/core/values/lists';
import { openExternalUrlOrAlert } from '@/services/share/externalLinks';

/** Only violet is dark enough for white text. */
const BADGE_TONES = {
  blue: { fill: 'rgba(10, 132, 255, 0.92)', ink: 'v3PhotoOnAccent' },
  orange: { fill: 'rgba(255, 149, 0, 0.92)', ink: 'v3PhotoOnAccent' },
  red: { fill: 'rgba(255, 59, 48, 0.92)', ink: 'v3PhotoOnAccent' },
  violet: { fill: 'rgba(88, 86, 214, 0.92)', ink: 'v3PhotoText' },
} as const;

interface VideoTileProps {
  title: string;
  thumbnailUrl: string;
  badgeLabel: string;
  badgeTone: keyof typeof BADGE_TONES;
  details: (string | null)[];
  sourceUrl: string | null;
  sourceLinkLabel: string;
  onPress?: () => void;
}

export function VideoTile({
  thumbnailUrl,
  badgeLabel,
  badgeTone,
  details,
  sourceUrl,
  sourceLinkLabel,
  onPress,
  ...tile
}: VideoTileProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const [hasFailed, setFailed] = useState(false);
  const title = translateKnownCopy(tile.title, t);
  const { fill, ink } = BADGE_TONES[badgeTone];
  const openSource = () => void openExternalUrlOrAlert(sourceUrl);

  return (
    <View style={styles.tile}>
      <Touchable accessibilityLabel={title} onPress={onPress ?? openSource} style={styles.body}>
        <View style={styles.thumbnail}>
          {hasFailed ? (
            <Text variant="photoTitle" color="v3TextMuted">
              ▶
            </Text>
          ) : (
            <SceneImage
              source={{ uri: thumbnailUrl }}
              onError={() => setFailed(true)}
              style={StyleSheet.absoluteFill}
            />
          )}
          <View style={[styles.badge, { backgroundColor: fill }]}>
            <Text variant="tabLabel" color={ink} style={styles.badgeLabel}>
              {translateKnownCopy(badgeLabel, t)}
            </Text>
          </View>
        </View>
        <Text variant="label" numberOfLines={2}>
          {title}
        </Text>
        {unique(details.filter(isPresent)).map((detail) => (
          <Text key={detail} variant="metadata" color="v3TextSecondary" numberOfLines={1}>
            {detail}
          </Text>
        ))}
      </Touchable>
      {hasFailed && (
        <Touchable role="link" onPress={openSource} style={styles.link}>
          <Text variant="label" color="v3Accent">
            {sourceLinkLabel}
          </Text>
        </Touchable>
      )}
    </View>
  );
}

const sheet = StyleSheet.create({
  tile: { width: 168 },
  body: { gap: 3 },
  thumbnail: {
    height: 96,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 4,
    overflow: 'hidden',
    borderRadius: 12,
    backgroundColor: Colors.v3Control,
  },
  badge: { position: 'absolute', top: 6, left: 6, paddingHorizontal: 6, paddingVertical: 2, borderRadius: 6 },
  badgeLabel: { fontWeight: '700' },
  link: { minHeight: 44, justifyContent: 'center' },
});
