import { StyleSheet, View } from 'react-native';

import { SceneImage } from '@design/media/SceneImage';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';

import { brandAssets } from '@/domain/imagery/catalog/brandAssets';
import { describeShareLocation, findOwnSharePicture, type ShareEntity } from '@/domain/share/shareEntity';

export function ShareLinkPreview({ entity }: { entity: ShareEntity }) {
  const location = describeShareLocation(entity);
  const ownPicture = findOwnSharePicture(entity);
  return (
    <Card style={styles.card} testID="share-preview">
      <SceneImage
        source={ownPicture ? { uri: ownPicture } : brandAssets.appIcon.src}
        style={styles.picture}
      />
      <View style={styles.texts}>
        <Text variant="cardTitle" numberOfLines={2}>
          {entity.title}
        </Text>
        {entity.whenLabel ? (
          <Text variant="supporting" color="v3Accent">
            {entity.whenLabel}
          </Text>
        ) : null}
        {location ? (
          <Text variant="supporting" color="v3TextSecondary" numberOfLines={2}>
            {location}
          </Text>
        ) : null}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  picture: { width: 68, height: 68, borderRadius: 12 },
  texts: { flex: 1, gap: 2 },
});
