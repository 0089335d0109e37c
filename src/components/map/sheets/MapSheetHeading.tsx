import { StyleSheet, View } from 'react-native';

import { SceneImage } from '@design/media/SceneImage';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';

import type { MapCardImage } from '@/domain/map/sheets/cardImage';
import type { WatchSpotStatusLine } from '@/domain/map/sheets/placeStatus';
import { useImageFallback } from '@/hooks/imagery/useImageFallback';

const PICTURE_SIZE = 72;

type MapSheetHeadingProps = {
  image: MapCardImage;
  imageTestID?: string;
  eyebrow: string;
  title: string;
  location?: string | null;
  status: WatchSpotStatusLine;
};

function MapSheetHeroImage({ image, testID }: { image: MapCardImage; testID?: string }) {
  const { imageSource, onImageLoad, onImageError } = useImageFallback(image.source, image.fallback);
  return (
    <SceneImage
      source={imageSource}
      contentFit="cover"
      onLoad={onImageLoad}
      onError={onImageError}
      style={styles.picture}
      testID={testID}
    />
  );
}

function MapSheetStatusLine({ text, live }: WatchSpotStatusLine) {
  return (
    <Text variant="label" color={live ? 'v3Accent' : 'v3TextSecondary'} testID="map-sheet-status-line">
      {text}
    </Text>
  );
}

export function MapSheetHeading({
  image,
  imageTestID,
  eyebrow,
  title,
  location,
  status,
}: MapSheetHeadingProps) {
  return (
    <>
      <View style={styles.row}>
        <MapSheetHeroImage image={image} testID={imageTestID} />
        <View style={styles.titles}>
          <OvEyebrow>{eyebrow}</OvEyebrow>
          <Text variant="sectionHeading" role="heading" numberOfLines={3}>
            {title}
          </Text>
        </View>
      </View>
      {location ? (
        <Text variant="supporting" color="v3TextSecondary" numberOfLines={2}>
          {location}
        </Text>
      ) : null}
      <MapSheetStatusLine {...status} />
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  picture: { width: PICTURE_SIZE, height: PICTURE_SIZE, borderRadius: 14 },
  titles: { flex: 1, gap: 2 },
});
